// Sent from below the states that answer them, beside which those states' other actions stand.
import { createSelector, StateToken } from '@ngxs/store';
import type { EnvironmentName } from '@app/base/settings/build-config';
import type { Culture } from '../language/translate.actions';
import type { ReloadSource } from '../session/application.actions';

export enum LoginStatus {
  AUTHENTICATED = 'AUTHENTICATED',
  NOT_AUTHENTICATED = 'NOT_AUTHENTICATED',
  IDENTITY_QUESTIONNAIRE_REQUIRED = 'IDENTITY_QUESTIONNAIRE_REQUIRED',
  ONE_TIME_PASSWORD_REQUIRED = 'ONE_TIME_PASSWORD_REQUIRED',
  REQUEST_PASSWORD_LETTER = 'REQUEST_PASSWORD_LETTER',
  TWO_FACTOR_AUTHENTICATION_REQUIRED = 'TWO_FACTOR_AUTHENTICATION_REQUIRED',
  NEW_PASSWORD_REQUIRED = 'NEW_PASSWORD_REQUIRED',
  RECOVER_PASSWORD = 'RECOVER_PASSWORD',
  SUCCESSFULLY_REQUESTED_PASSWORD_LETTER = 'SUCCESSFULLY_REQUESTED_PASSWORD_LETTER',
  NON_ELIGIBLE_USER = 'NON_ELIGIBLE_USER',
  MISSING_TAX_FORMS = 'MISSING_TAX_FORMS',
  OUTAGE = 'OUTAGE',
  FORCED_UPGRADE = 'FORCED_UPGRADE',
  BOOT_COMPLETE = 'BOOT_COMPLETE',
  PASSWORD_MISSING = 'PASSWORD_MISSING',
  PASSWORD_REQUIRED = 'PASSWORD_REQUIRED',
  USER_IDENTIFICATION_REQUIRED = 'USER_IDENTIFICATION_REQUIRED',
  TWO_FA_PHONE_CANDIDATE_ACTIVATION_REQUIRED = 'TWO_FA_PHONE_CANDIDATE_ACTIVATION_REQUIRED',
  ACCESS_APP_AUTHENTICATION_REQUIRED = 'ACCESS_APP_AUTHENTICATION_REQUIRED',
}

export enum BiometricStatus {
  NONE = 'none',
  ENABLED = 'enabled',
  NOT_ENABLED = 'not-enabled',
  RENEW = 'renew',
}

/** One device bound to the authenticator app. */
export interface DispatchTarget {
  id: string;
  name: string;
}

/** One account remembered on this device. */
export interface StoredAccount {
  /** With the environment prefix. */
  userId: string;
  companyName?: string;
  lastUsed?: Date;
  selectedLanguage?: Culture;
  userCompanyLanguageSet?: boolean;
  biometricEnabled?: BiometricStatus;
  talvorAccessDispatchTarget?: DispatchTarget | null;
  formattingLocale?: string;
  communicationsVisible?: boolean;
  dataCenter?: string | null;
  loginMessagesEnvironment?: string | null;
}

export class AuthDoLogout {
  static readonly type = '[Auth] Do Logout';
  constructor(public readonly logoutSource?: ReloadSource | null) {}
}

export class AuthUpdateAuthStatus {
  static readonly type = '[Auth] Update Auth Status';
  constructor(public readonly payload: boolean) {}
}

export class AuthUpdateNevisStatus {
  static readonly type = '[Auth] Update Nevis Status';
  constructor(public readonly payload: LoginStatus) {}
}

export class AccountsAddAccount {
  static readonly type = '[Accounts] Add Account';
  constructor(public readonly account: StoredAccount) {}
}

export class AccountsRemoveAccount {
  static readonly type = '[Accounts] Remove Account';
  constructor(public readonly userId: string) {}
}

export class AccountsSetFormattingLocaleForUser {
  static readonly type = '[Accounts] Set Formatting Locale For User';
  constructor(
    public readonly userId: string | undefined,
    public readonly formattingLocale: string,
  ) {}
}

/** What the layers below the login read of it. */
export const AUTH_STATE = new StateToken<{
  userId: string;
  environment?: EnvironmentName | null;
  isLoggedIn: boolean;
}>('authState');

export const ACCOUNTS_STATE = new StateToken<{ accounts: StoredAccount[] }>('accounts');

export const ACCESS_APP_STATE = new StateToken<{ selectedDispatchTarget: DispatchTarget | null }>('accessApp');

export const isLoggedIn = createSelector([AUTH_STATE], (auth) => !!auth?.isLoggedIn);

/** The user id as stored accounts hold it. */
export const getCurrentAccountInfo = createSelector(
  [AUTH_STATE],
  (auth) => `${auth?.environment ?? ''}${auth?.userId ?? ''}`,
);

export const getAccountForUser = createSelector(
  [ACCOUNTS_STATE, getCurrentAccountInfo],
  (stored, userId): StoredAccount | undefined => stored?.accounts.find((account) => account.userId === userId),
);
