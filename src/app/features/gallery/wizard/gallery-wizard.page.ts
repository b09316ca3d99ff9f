import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { ActivatedRoute } from '@angular/router';
import { FormControl, ReactiveFormsModule, Validators } from '@angular/forms';
import { map, startWith } from 'rxjs';
import { EnvironmentSelector } from '@app/base/settings/build-config';
import { WebApiService } from '@app/server/web-api/web-api.service';
import { ButtonComponent } from '@app/shared/page/button/button.component';
import { FlowStepComponent } from '@app/shared/wizard/flow-step.component';
import { FlowComponent } from '@app/shared/wizard/flow.component';
import { FlowFacade } from '@app/store/flow/flow.facade';
import { FlowAction } from '@app/store/flow/flow.types';
import { GalleryFlowFacade } from './gallery-wizard.state';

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
  imports: [ButtonComponent, FlowStepComponent, ReactiveFormsModule],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <tlm-flow-step
      [name]="name"
      [headerTemplate]="header"
      [bodyTemplate]="isDone ? null : body"
      [footerTemplate]="isDone ? close : null"
    />
    <ng-template #header>
      <h1 class="T2">Step “{{ name }}”</h1>
      @if (isDone) {
        <p class="P1">Nothing was sent anywhere.</p>
      }
    </ng-template>
    <ng-template #body>
      @if (name === 'name') {
        <label class="P1">Your name <input [formControl]="control" /></label>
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

  protected readonly name = inject(ActivatedRoute).snapshot.params['step'] as string;
  protected readonly isDone = this.name === 'done';
  protected readonly lines = computed(() => Array.from({ length: this.name === 'prices' ? 30 : 3 }, (_, i) => i + 1));
  protected readonly control = new FormControl('', { validators: Validators.required });

  constructor() {
    if (this.name !== 'name') {
      return;
    }
    const valid$ = this.control.statusChanges.pipe(
      startWith(this.control.status),
      map(() => this.control.valid),
      takeUntilDestroyed(),
    );
    this.flowFacade.bindFlowActionState(FlowAction.MAIN, valid$);
    const galleryFlow = inject(GalleryFlowFacade);
    this.flowFacade
      .onAction$('name', FlowAction.MAIN)
      .pipe(takeUntilDestroyed())
      .subscribe(() => galleryFlow.next());
    this.flowFacade
      .onAction$('name', FlowAction.TOP)
      .pipe(takeUntilDestroyed())
      .subscribe(() => this.control.reset(''));
  }

  protected exit(): void {
    void this.flowFacade.exit();
  }
}
