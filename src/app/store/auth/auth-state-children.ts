import { AccessAppState } from './access-app/access-app.state';
import { AccountsState } from './accounts/accounts.state';
import { ActivatePhoneNumberState } from './activate-phone-number/activate-phone-number.state';
import { AuthTwoFaState } from './auth-two-fa/auth-two-fa.state';
import { IdentityQuestionnaireState } from './identity-questionnaire/identity-questionnaire.state';
import { LoginMessagesState } from './login-messages/login-messages.state';
import { OneTimePasswordState } from './one-time-password/one-time-password.state';
import { RecoverPasswordState } from './recover-password/recover-password.state';
import { UserIdentificationState } from './user-identification/user-identification.state';
import { UserLocationState } from './user-location/user-location.state';

/** What the state of the login is made of. */
export const authStateChildren = [
  AccountsState,
  AuthTwoFaState,
  UserIdentificationState,
  IdentityQuestionnaireState,
  OneTimePasswordState,
  RecoverPasswordState,
  LoginMessagesState,
  ActivatePhoneNumberState,
  AccessAppState,
  UserLocationState,
];
