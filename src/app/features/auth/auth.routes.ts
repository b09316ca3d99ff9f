/*
 * Maps the login steps to pages, all of them children of AuthComponent, with the step constants
 * themselves as paths. Two pages are imported directly and the others are loaded when their route
 * is first opened. Three loaders are each used for two steps, so those pages have to find out for
 * themselves which step they serve. The loader for the letter also waits for the part of the app
 * that belongs to a session, and its page opens only if both have loaded; it has to call inject()
 * synchronously, while the router's injection context is still there.
 */
import { inject } from '@angular/core';
import type { Routes } from '@angular/router';
import { SignedInPart } from '@app/server/boot/signed-in-part';
import { AuthStep } from '@app/store/auth/flow/auth-step';
import { AuthComponent } from './auth.component';
import { AuthPasswordComponent } from './password/auth-password.component';
import { AuthUserIdComponent } from './user-id/auth-user-id.component';

// Each of these pages serves two steps.
const userIdentification = () =>
  import('./user-identification/auth-user-identification.component').then((m) => m.AuthUserIdentificationComponent);
// Its state comes with those of a session, where a letter can be ordered too.
const passwordLetter = () =>
  Promise.all([import('./password-letter/password-letter.component'), inject(SignedInPart).load()]).then(
    ([m]) => m.PasswordLetterComponent,
  );
/**
 * The page compares the first segment of its url with SET_PASSWORD to tell its two steps apart, so
 * the paths below must stay equal to the step constants.
 */
const createPassword = () =>
  import('./create-password/create-password.component').then((m) => m.CreatePasswordComponent);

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
        // The import() runs when the route is opened, which keeps the page out of the code loaded
        // at the start. The then() picks the component class, because the module has named
        // exports.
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
        // This page injects BiometricFacade, which AuthComponent provides, so the route belongs
        // among the children of that component.
        loadComponent: () =>
          import('./enable-biometrics/auth-enable-biometrics.component').then((m) => m.AuthEnableBiometricsComponent),
      },
      { path: AuthStep.FIRST_TIME_USER_IDENTIFICATION, loadComponent: userIdentification },
      { path: AuthStep.USER_IDENTIFICATION, loadComponent: userIdentification },
      {
        path: AuthStep.IDENTITY_QUESTIONNAIRE,
        loadComponent: () =>
          import('./identity-questionnaire/auth-identity-questionnaire.component').then(
            (m) => m.AuthIdentityQuestionnaireComponent,
          ),
      },
      {
        path: AuthStep.ONE_TIME_PASSWORD,
        loadComponent: () =>
          import('./one-time-password/auth-one-time-password.component').then((m) => m.AuthOneTimePasswordComponent),
      },
      {
        path: AuthStep.ACTIVATE_PHONE_NUMBER,
        // The page reports the same constant to the auth facade as its current step, so path and
        // step have to change together.
        loadComponent: () =>
          import('./activate-phone-number/activate-phone-number.component').then((m) => m.ActivatePhoneNumberComponent),
      },
      {
        path: AuthStep.ACCESS_APP,
        // The page checks that ACCESS_APP is the current step before it asks for the outcome of a
        // request.
        loadComponent: () => import('./access-app/auth-access-app.component').then((m) => m.AuthAccessAppComponent),
      },
      {
        path: AuthStep.SECURITY_CODE,
        loadComponent: () => import('./security-code/security-code.component').then((m) => m.SecurityCodeComponent),
      },
      { path: AuthStep.PASSWORD_LETTER, loadComponent: passwordLetter },
      { path: AuthStep.RESET_ACCOUNT, loadComponent: passwordLetter },
      {
        path: AuthStep.PASSWORD_LETTER_ACKNOWLEDGE,
        // Unlike the two steps above, the acknowledgement does not use the shared loader, so this
        // route itself does not wait for the session part.
        loadComponent: () =>
          import('./password-letter/password-letter-acknowledge.component').then(
            (m) => m.PasswordLetterAcknowledgeComponent,
          ),
      },
      { path: AuthStep.SET_PASSWORD, loadComponent: createPassword },
      { path: AuthStep.RECOVER_PASSWORD, loadComponent: createPassword },
    ],
  },
];
