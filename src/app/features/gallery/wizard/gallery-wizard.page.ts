import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { ActivatedRoute } from '@angular/router';
import { FormControl, FormGroup, ReactiveFormsModule, Validators } from '@angular/forms';
import { EnvironmentSelector } from '@app/base/settings/build-config';
import { WebApiService } from '@app/server/web-api/web-api.service';
import { FlowFacade } from '@app/interaction/flow/flow.facade';
import { StoreFormDirective } from '@app/shared/forms/binding/store-form.directive';
import { formValidity$ } from '@app/shared/forms/model';
import { ButtonComponent } from '@app/shared/page/button/button.component';
import { FlowStepComponent } from '@app/shared/wizard/flow-step.component';
import { FlowComponent } from '@app/shared/wizard/flow.component';
import { GALLERY_NAME_FORM, GalleryFlowFacade } from './gallery-wizard.state';

@Component({
  selector: 'tlm-gallery-wizard',
  imports: [FlowComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: '<tlm-flow />',
})
export class GalleryWizardPage {
  constructor() {
    // Nobody has logged in here, so nobody has told the app where its server is.
    inject(WebApiService).baseUrl = `${EnvironmentSelector.baseUrl}services/`;
    inject(GalleryFlowFacade).initFlow();
  }
}

@Component({
  selector: 'tlm-gallery-wizard-step',
  imports: [ButtonComponent, FlowStepComponent, ReactiveFormsModule, StoreFormDirective],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <tlm-flow-step
      [name]="name"
      [canGoOn]="canGoOn$"
      [headerTemplate]="header"
      [bodyTemplate]="isDone ? null : body"
      [footerTemplate]="isDone ? close : null"
      (tlmMain)="galleryFlowFacade.next()"
      (tlmTop)="form.reset({ name: '' })"
    />
    <ng-template #header>
      <h1 class="T2">Step “{{ name }}”</h1>
      @if (isDone) {
        <p class="P1">Sent: {{ sentNames().join(', ') }}</p>
      }
    </ng-template>
    <ng-template #body>
      @if (name === 'name') {
        <form [formGroup]="form" [tlmStoreForm]="formPath">
          <label class="P1">Your name <input formControlName="name" /></label>
        </form>
      } @else {
        @for (line of lines(); track line) {
          <p class="P1">Line {{ line }}</p>
        }
      }
    </ng-template>
    <ng-template #close>
      <tlm-button [inverted]="true" (tlmClick)="exit()">Close</tlm-button>
    </ng-template>
  `,
})
export class GalleryWizardStepPage {
  private readonly flowFacade = inject(FlowFacade);
  protected readonly galleryFlowFacade = inject(GalleryFlowFacade);

  protected readonly name = inject(ActivatedRoute).snapshot.params['step'] as string;
  protected readonly isDone = this.name === 'done';
  protected readonly lines = computed(() => Array.from({ length: this.name === 'prices' ? 30 : 3 }, (_, i) => i + 1));
  protected readonly formPath = GALLERY_NAME_FORM;
  protected readonly form = new FormGroup({ name: new FormControl('', Validators.required) });
  protected readonly canGoOn$ = this.name === 'name' ? formValidity$(this.form) : null;
  protected readonly sentNames = toSignal(this.galleryFlowFacade.sentNames$, { requireSync: true });

  protected exit(): void {
    void this.flowFacade.exit();
  }
}
