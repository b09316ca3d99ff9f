import { inject } from '@angular/core';
import type { ResolveFn, Routes } from '@angular/router';
import { Store } from '@ngxs/store';
import { PreferencesFetchAvailablePreferences } from '@app/server/actions/preferences.actions';
import { OnboardingAgreementsFetchAvailableAgreementsAtLogin } from '@app/store/agreements/onboarding-agreements.actions';
import { OnboardingStep } from '@app/store/onboarding/onboarding-step';
import { OnboardingAgreementsIntroComponent } from './agreements-intro.component';
import { OnboardingAgreementsComponent } from './agreements.component';
import { OnboardingContactDataComponent } from './contact-data.component';
import { OnboardingCurrencyComponent } from './currency.component';
import { OnboardingDobCaptureComponent } from './dob-capture.component';
import { OnboardingFormatComponent } from './format.component';
import { OnboardingComponent } from './onboarding.component';
import { SecurityAppActivationComponent } from './security-app-activation.component';
import { SecurityAppFinalComponent } from './security-app-final.component';
import { SecurityAppIntroComponent } from './security-app-intro.component';
import { OnboardingSecurityCodeComponent } from './security-code.component';
import { OnboardingSecurityFinalComponent } from './security-final.component';
import { SecurityPhoneIntroComponent } from './security-phone-intro.component';
import { OnboardingSecurityPhoneComponent } from './security-phone.component';
import { OnboardingSecuritySkipComponent } from './security-skip.component';
import { OnboardingWelcomeComponent } from './welcome.component';

const CurrencyStepResolver: ResolveFn<void> = () => inject(Store).dispatch(new PreferencesFetchAvailablePreferences());

const AgreementsStepResolver: ResolveFn<void> = () =>
  inject(Store).dispatch(new OnboardingAgreementsFetchAvailableAgreementsAtLogin());

export const onboardingRoutes: Routes = [
  {
    path: '',
    component: OnboardingComponent,
    children: [
      { path: OnboardingStep.WELCOME, component: OnboardingWelcomeComponent },
      {
        path: OnboardingStep.CURRENCY,
        component: OnboardingCurrencyComponent,
        resolve: { preferences: CurrencyStepResolver },
      },
      { path: OnboardingStep.FORMAT, component: OnboardingFormatComponent },
      { path: OnboardingStep.DATE_OF_BIRTH, component: OnboardingDobCaptureComponent },
      { path: `${OnboardingStep.CONTACT_DATA}/:category`, component: OnboardingContactDataComponent },
      { path: OnboardingStep.SECURITY_APP_INTRO, component: SecurityAppIntroComponent },
      { path: OnboardingStep.SECURITY_APP_ACTIVATION, component: SecurityAppActivationComponent },
      { path: OnboardingStep.SECURITY_APP_FINAL, component: SecurityAppFinalComponent },
      { path: OnboardingStep.SECURITY_PHONE_INTRO, component: SecurityPhoneIntroComponent },
      { path: OnboardingStep.SECURITY_PHONE, component: OnboardingSecurityPhoneComponent },
      { path: OnboardingStep.SECURITY_CODE, component: OnboardingSecurityCodeComponent },
      { path: OnboardingStep.SECURITY_FINAL, component: OnboardingSecurityFinalComponent },
      { path: OnboardingStep.SECURITY_SKIP, component: OnboardingSecuritySkipComponent },
      { path: OnboardingStep.AGREEMENTS_INTRO, component: OnboardingAgreementsIntroComponent },
      {
        path: OnboardingStep.AGREEMENTS,
        component: OnboardingAgreementsComponent,
        resolve: { agreements: AgreementsStepResolver },
      },
    ],
  },
];
