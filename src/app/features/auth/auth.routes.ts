import type { Route, Routes } from '@angular/router';
import { AuthStep } from '@app/store/auth/flow/auth-step';
import { AuthComponent } from './auth.component';
import { AuthPasswordComponent } from './password/auth-password.component';
import { AuthUserIdComponent } from './user-id/auth-user-id.component';

/** Stands for a way of logging in that this version of the client does not have. */
const notAvailable = (step: AuthStep): Route => ({
  path: step,
  loadComponent: () =>
    import('./step-not-available/step-not-available.component').then((m) => m.StepNotAvailableComponent),
});

/** One page for each step of the login. The first two come with the shell, as nearly every login shows one of them. */
export const authRoutes: Routes = [
  {
    path: '',
    component: AuthComponent,
    children: [
      { path: AuthStep.USER_ID, component: AuthUserIdComponent },
      { path: AuthStep.PASSWORD, component: AuthPasswordComponent },
      {
        path: AuthStep.PRIVACY_POLICY,
        loadComponent: () => import('./privacy-policy/privacy-policy.component').then((m) => m.PrivacyPolicyComponent),
      },
      {
        path: AuthStep.OUTAGE,
        loadComponent: () => import('./outage/outage.component').then((m) => m.OutageComponent),
      },
      {
        path: AuthStep.FORCED_UPGRADE,
        loadComponent: () =>
          import('./forced-upgrade/auth-forced-upgrade.component').then((m) => m.AuthForcedUpgradeComponent),
      },
      {
        path: AuthStep.NON_ELIGIBLE_USER,
        loadComponent: () =>
          import('./non-eligible-user/auth-non-eligible-user.component').then((m) => m.AuthNonEligibleUserComponent),
      },
      {
        path: AuthStep.SELECT_LANGUAGE,
        loadComponent: () =>
          import('./select-language/select-language.component').then((m) => m.SelectLanguageComponent),
      },
      {
        path: AuthStep.ENABLE_BIOMETRICS,
        loadComponent: () =>
          import('./enable-biometrics/auth-enable-biometrics.component').then((m) => m.AuthEnableBiometricsComponent),
      },
      notAvailable(AuthStep.FIRST_TIME_USER_IDENTIFICATION),
      notAvailable(AuthStep.USER_IDENTIFICATION),
      notAvailable(AuthStep.IDENTITY_QUESTIONNAIRE),
      notAvailable(AuthStep.ONE_TIME_PASSWORD),
      notAvailable(AuthStep.ACTIVATE_PHONE_NUMBER),
      notAvailable(AuthStep.ACCESS_APP),
      notAvailable(AuthStep.SECURITY_CODE),
      notAvailable(AuthStep.PASSWORD_LETTER),
      notAvailable(AuthStep.RESET_ACCOUNT),
      notAvailable(AuthStep.PASSWORD_LETTER_ACKNOWLEDGE),
      notAvailable(AuthStep.SET_PASSWORD),
      notAvailable(AuthStep.RECOVER_PASSWORD),
    ],
  },
];
