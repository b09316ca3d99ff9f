import { ChangeDetectionStrategy, Component, inject, Injectable } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { FormGroup, ReactiveFormsModule } from '@angular/forms';
import { TranslatePipe } from '@ngx-translate/core';
import { Store } from '@ngxs/store';
import { eyeOutline } from 'ionicons/icons';
import { AddYears, ToTimeless } from '@app/base/formatting';
import { FLOW_MAIN_TARGET, FlowFacade } from '@app/interaction/flow/flow.facade';
import { FormUpdateFormValidation } from '@app/interaction/form/form.actions';
import { LoadingService } from '@app/interaction/loading/loading.service';
import { ContactDataSendDateOfBirthData } from '@app/store/contact-data/contact-data.actions';
import { ContactDataState } from '@app/store/contact-data/contact-data.state';
import { OnboardingStep } from '@app/store/onboarding/onboarding-step';
import { StoreFormDirective } from '@app/shared/forms/binding/store-form.directive';
import { DateInputComponent } from '@app/shared/forms/date/date-input.component';
import { FieldFormControl, FormUpdateMode, FormValidators, isFormValid } from '@app/shared/forms/model';
import { BannerContainerComponent } from '@app/shared/forms/validation/banner-container.component';
import { InlineFieldErrorComponent } from '@app/shared/forms/validation/inline-field-error.component';
import { IconComponent } from '@app/shared/page/icon/icon.component';
import { bundleIcons } from '@app/shared/page/icon/icon-pictures';
import { FlowStepComponent } from '@app/shared/wizard/flow-step.component';

bundleIcons({ eyeOutline });

@Injectable({ providedIn: 'root' })
export class OnboardingDobCaptureFacade {
  private readonly store = inject(Store);
  private readonly loadingService = inject(LoadingService);

  readonly twoFaRequired$ = this.store.select(ContactDataState.isTwoFaRequired);

  updateValidation(path: string): void {
    this.store.dispatch(new FormUpdateFormValidation(path));
  }

  saveDateOfBirth(): void {
    this.loadingService.dispatch(new ContactDataSendDateOfBirthData(), { target: FLOW_MAIN_TARGET });
  }
}

/** Asks a grown-up participant for a date of birth that the platform lacks. */
@Component({
  selector: 'tlm-onboarding-dob-capture',
  imports: [
    BannerContainerComponent,
    DateInputComponent,
    FlowStepComponent,
    IconComponent,
    InlineFieldErrorComponent,
    ReactiveFormsModule,
    StoreFormDirective,
    TranslatePipe,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <tlm-flow-step [name]="step" [headerTemplate]="header" [bodyTemplate]="body" (tlmMain)="save()" />
    <ng-template #header>
      <h1 class="T2">{{ 'onboarding.title.YourDateOfBirth' | translate }}</h1>
      <div class="point">
        <tlm-icon name="eye-outline" />
        <p class="V2">{{ 'onboarding.text.UseYourDateOfBirth' | translate }}</p>
      </div>
    </ng-template>
    <ng-template #body>
      <tlm-banner-container [formGroup]="form" />
      <form [formGroup]="form" [tlmStoreForm]="path">
        <tlm-date-input
          name="dateOfBirth"
          label="onboarding.label.DateOfBirth"
          [path]="path"
          [min]="earliest"
          [max]="latest"
          [showClear]="false"
        />
        <tlm-inline-field-error [control]="form.controls.dateOfBirth" [path]="path" />
      </form>
    </ng-template>
  `,
  styleUrl: './onboarding-step.css',
})
export class OnboardingDobCaptureComponent {
  private readonly facade = inject(OnboardingDobCaptureFacade);

  protected readonly step = OnboardingStep.DATE_OF_BIRTH;
  protected readonly path = 'contactData.dateOfBirthForm';
  protected readonly latest = AddYears(ToTimeless(new Date()), -18);
  protected readonly earliest = AddYears(ToTimeless(new Date()), -100);
  protected readonly form = new FormGroup({
    dateOfBirth: new FieldFormControl<Date>(null, 'dateOfBirth', 'onboarding.label.DateOfBirth', {
      updateOn: FormUpdateMode.BLUR,
      validators: FormValidators.requiredWithAnonymisedValue(),
    }),
  });

  constructor() {
    const flowFacade = inject(FlowFacade);
    this.facade.twoFaRequired$
      .pipe(takeUntilDestroyed())
      .subscribe((isRequired) => flowFacade.setFlowTwoFaRequired(isRequired, this.step));
  }

  protected save(): void {
    this.facade.updateValidation(this.path);
    if (isFormValid(this.form)) {
      this.facade.saveDateOfBirth();
    }
  }
}
