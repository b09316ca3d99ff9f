import { ChangeDetectionStrategy, Component, inject, type OnDestroy } from '@angular/core';
import { FormGroup, ReactiveFormsModule, Validators } from '@angular/forms';
import type { ViewWillEnter, ViewWillLeave } from '@ionic/angular';
import { TranslatePipe } from '@ngx-translate/core';
import { filter, skip, Subscription } from 'rxjs';
import { blurActiveElement } from '@app/base/helpers';
import { TwoFaChannel } from '@app/server/actions/two-fa.actions';
import { Skip2faStatus } from '@app/store/onboarding/onboarding-flow.state';
import { OnboardingStep } from '@app/store/onboarding/onboarding-step';
import { OnboardingFacade } from '@app/store/onboarding/onboarding.facade';
import { TwoFaAlertAction } from '@app/store/two-fa/two-fa.types';
import { StoreFormDirective } from '@app/shared/forms/binding/store-form.directive';
import { FormFacade } from '@app/shared/forms/form.facade';
import { FieldFormControl, FormUpdateMode, isFormValid } from '@app/shared/forms/model';
import { PhoneInputComponent } from '@app/shared/forms/phone-input/phone-input.component';
import { BannerContainerComponent } from '@app/shared/forms/validation/banner-container.component';
import { FlowStepComponent } from '@app/shared/wizard/flow-step.component';
import { SecuritySetupFacade } from './security-setup.facade';

/** Asks for the phone that security codes are sent to, and has the first one sent. */
@Component({
  selector: 'tlm-onboarding-security-phone',
  imports: [
    BannerContainerComponent,
    FlowStepComponent,
    PhoneInputComponent,
    ReactiveFormsModule,
    StoreFormDirective,
    TranslatePipe,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <tlm-flow-step
      [name]="step"
      [headerTemplate]="header"
      [bodyTemplate]="body"
      (tlmMain)="submit(true)"
      (tlmTop)="facade.skipSecurityActivation()"
    />
    <ng-template #header>
      <h1 class="T2">{{ 'onboarding.text.SecurityPhone' | translate }}</h1>
    </ng-template>
    <ng-template #body>
      <tlm-banner-container [formGroup]="form" />
      <form [formGroup]="form" [tlmStoreForm]="path" (ngSubmit)="submit()">
        <tlm-phone-input name="phoneNumber" label="onboarding.label.MobileNumber" [path]="path" />
        <p class="P2 text">{{ 'onboarding.text.SecurityPhoneInstruction' | translate }}</p>
        <button class="visually-hidden" type="submit" tabindex="-1" aria-hidden="true"></button>
      </form>
    </ng-template>
  `,
  styleUrl: './onboarding-step.css',
})
export class OnboardingSecurityPhoneComponent implements ViewWillEnter, ViewWillLeave, OnDestroy {
  protected readonly facade = inject(SecuritySetupFacade);
  private readonly onboardingFacade = inject(OnboardingFacade);
  private readonly formFacade = inject(FormFacade);
  private listeners = new Subscription();

  protected readonly step = OnboardingStep.SECURITY_PHONE;
  protected readonly path = 'twofa.form';
  protected readonly form = new FormGroup(
    {
      phoneNumber: new FieldFormControl('', 'phoneNumber', 'onboarding.label.MobileNumber', {
        updateOn: FormUpdateMode.BLUR,
        validators: [Validators.required, this.formFacade.phoneValidator],
      }),
    },
    { updateOn: FormUpdateMode.BLUR },
  );

  /**
   * Only while it is shown: how an earlier alert was answered is over. A code that the next page asked for may still be on
   * its way when its number is to be changed.
   */
  ionViewWillEnter(): void {
    this.listeners.unsubscribe();
    this.listeners = this.facade.successOfRequestTwoFaCode$
      .pipe(filter(({ payload }) => !payload.isFromSecurityCode && this.onboardingFacade.isAt(this.step)))
      .subscribe(() => this.facade.set2FaSkipStatus(Skip2faStatus.NONE));
    this.listeners.add(
      this.onboardingFacade.lastAlert$.pipe(skip(1)).subscribe(({ isShowing, action }) => {
        if (!isShowing && action === TwoFaAlertAction.SKIP_STEP) {
          this.facade.set2FaSkipStatus(Skip2faStatus.SKIP);
        }
      }),
    );
  }

  ionViewWillLeave(): void {
    this.listeners.unsubscribe();
  }

  ngOnDestroy(): void {
    this.listeners.unsubscribe();
  }

  protected submit(showErrors = false): void {
    blurActiveElement();
    if (showErrors) {
      this.formFacade.updateFormValidation();
    }
    if (isFormValid(this.form)) {
      this.facade.requestTwoFaCode(TwoFaChannel.SMS);
    }
  }
}
