import { afterNextRender, ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { FormGroup, ReactiveFormsModule } from '@angular/forms';
import { TranslatePipe } from '@ngx-translate/core';
import { Store } from '@ngxs/store';
import { distinctUntilChanged, map, merge, startWith } from 'rxjs';
import { StoreFormDirective } from '@app/shared/forms/binding/store-form.directive';
import { FieldFormArray, FormUpdateMode } from '@app/shared/forms/model';
import { BannerContainerComponent } from '@app/shared/forms/validation/banner-container.component';
import { AnimationDirective } from '@app/shared/page/animations/animation.directive';
import { ButtonComponent } from '@app/shared/page/button/button.component';
import { FlowStepComponent } from '@app/shared/wizard/flow-step.component';
import { FlowFacade } from '@app/store/flow/flow.facade';
import { FlowAction } from '@app/store/flow/flow.types';
import { maxIdentityEntries, NPI_IDENTITY_FORM } from '@app/store/npi-entry/npi-entry';
import { NpiEntryIdentityState } from '@app/store/npi-entry/npi-entry-identity.state';
import { NpiEntryStep } from '@app/store/npi-entry/npi-entry-step';
import {
  NpiEntryAddIdentityEntry,
  NpiEntryDeleteIdentityEntry,
  NpiEntryResetIdentityForm,
} from '@app/store/npi-entry/npi-entry.actions';
import { IdentityEntryComponent, type IdentityControls } from './identity-entry.component';

/** The participant's citizenships, each with its document. */
@Component({
  selector: 'tlm-npi-entry-identity',
  imports: [
    AnimationDirective,
    BannerContainerComponent,
    ButtonComponent,
    FlowStepComponent,
    IdentityEntryComponent,
    ReactiveFormsModule,
    StoreFormDirective,
    TranslatePipe,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <tlm-flow-step [name]="step" [headerTemplate]="header" [bodyTemplate]="body" />
    <ng-template #header>
      <h1 class="T2">{{ 'naturalPersonIdentifier.title.ConfirmIdentity' | translate }}</h1>
    </ng-template>
    <ng-template #body>
      <tlm-banner-container [formGroup]="form" />
      <div [formGroup]="form" [tlmStoreForm]="path">
        @for (entry of identityEntries(); track entry) {
          <tlm-identity-entry
            tlmAnimation="scaleHeight"
            [index]="$index"
            [citizenshipList]="citizenshipList()"
            [parentFormArray]="form.controls.formEntries"
            [parentFormPath]="path"
            [showHeader]="$index > 0"
            (tlmDelete)="delete($event)"
          />
        }
      </div>
      @if (identityEntries().length < maxIdentityEntries) {
        <tlm-button class="add" kind="line-manager" size="small" (tlmClick)="add()">{{
          'naturalPersonIdentifier.button.AddAnotherCitizenship' | translate
        }}</tlm-button>
      }
    </ng-template>
  `,
  styles: `
    .add {
      margin-block-start: 16px;
    }
  `,
})
export class NpiEntryIdentityComponent {
  private readonly store = inject(Store);

  protected readonly step = NpiEntryStep.IDENTITY;
  protected readonly path = NPI_IDENTITY_FORM;
  protected readonly maxIdentityEntries = maxIdentityEntries;
  protected readonly citizenshipList = this.store.selectSignal(NpiEntryIdentityState.getCitizenshipList);
  protected readonly identityEntries = this.store.selectSignal(NpiEntryIdentityState.getIdentityEntries);
  protected readonly form = new FormGroup({
    formEntries: new FieldFormArray<FormGroup<IdentityControls>>([], 'formEntries', null, {
      updateOn: FormUpdateMode.BLUR,
    }),
  });

  constructor() {
    const isValid$ = merge(this.form.statusChanges, this.form.valueChanges).pipe(
      startWith(null),
      map(() => this.form.status === 'VALID'),
      distinctUntilChanged(),
    );
    inject(FlowFacade).bindFlowActionState(FlowAction.MAIN, isValid$, this.step);
    // The rows bring their own controls; the values are for them.
    afterNextRender(() => setTimeout(() => this.store.dispatch(new NpiEntryResetIdentityForm())));
  }

  protected add(): void {
    this.store.dispatch(new NpiEntryAddIdentityEntry());
  }

  protected delete(index: number): void {
    this.store.dispatch(new NpiEntryDeleteIdentityEntry(index));
  }
}
