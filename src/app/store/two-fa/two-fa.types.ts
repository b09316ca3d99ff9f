import { StateToken } from '@ngxs/store';
import type { DispatchTarget } from '@app/server/actions/auth.actions';
import type { TwoFaAccessApp, TwoFaChannel, TwoFaRequiredError } from '@app/server/actions/two-fa.actions';
import type { AuthAppStatus, AuthAppStatusAnswer } from '@app/server/auth-app/auth-app-status';
import type { FormSlot } from '@app/interaction/form/form-slot';
import type { LookupListItem } from '@app/interaction/lookup-list/lookup-list-item';
import type { TwoFaFlowType } from './two-fa.actions';

/** How much the platform wants a way of verification to be set up. */
export enum ChannelRequirement {
  DISABLED = 'DISABLED',
  MANDATORY = 'MANDATORY',
  REQUIRED = 'REQUIRED',
  RECOMMENDED = 'RECOMMENDED',
  OPTIONAL = 'OPTIONAL',
}

/** What a participant protects by a second factor. */
export enum TwoFaScope {
  AUTHENTICATION = 'AUTHENTICATION',
  PASSWORD_RECOVERY = 'PASSWORD_RECOVERY',
  HIGH_VALUE_TRANSFER = 'HIGH_VALUE_TRANSFER',
  BANK_ACCOUNT_CHANGE = 'BANK_ACCOUNT_CHANGE',
  PERSONAL_DATA_CHANGE = 'PERSONAL_DATA_CHANGE',
}

/** What the panel of the authenticator app shows. */
export enum TalvorAccessMode {
  NONE = 'NONE',
  CHALLENGE = 'CHALLENGE',
  REGISTER = 'REGISTER',
  INSTALL = 'INSTALL',
  INSTALLATION_INFO = 'INSTALLATION_INFO',
}

/** What the buttons of the alerts about codes ask of the page that holds the code. */
export const TwoFaAlertAction = {
  REQUEST_NEW_CODE: 'two-fa-request-new-code',
  DISMISS: 'two-fa-dismiss',
  EXIT_CHALLENGE: 'two-fa-exit-challenge',
  SKIP_STEP: 'two-fa-skip-step',
  USE_DIFFERENT_CODE: 'two-fa-use-different-code',
} as const;

/** The verification settings as they stand and as they are to become. */
export interface TwoFaEditContext {
  elements?: { type: TwoFaScope; attribute: ChannelRequirement }[];
  activeChannels?: TwoFaChannel[];
  /** The channels that are still to be set up. */
  pendingSetupChannels?: Partial<Record<TwoFaChannel, ChannelRequirement>>;
  codeLength?: number;
}

/** The answer to a request for a code. */
export interface TwoFaData {
  $type?: string;
  accessApp?: TwoFaAccessApp | null;
  supportedChannels?: TwoFaChannel[] | null;
}

export interface RegistrationTokenResponse {
  sessionId?: string;
  dispatcherInformation?: { response?: string };
}

export interface TwoFaStateModel {
  /** Of the last request for a code, in international form. */
  phoneNumber?: string | null;
  channel: TwoFaChannel;
  weakerSecurityAccepted: boolean;
  isValidatingCode: boolean;
  /** The server sends no more codes for the moment. */
  isBlockedRequestCodeAction: boolean;
  isAccessAppActivatedInSession: boolean;
  isSecurityPhoneActivatedInSession: boolean;
  /** The current challenge, or the last one. */
  twoFaRequiredErrorData: TwoFaRequiredError | null;
  authenticationStatus: AuthAppStatus | null;
  pollResponse: AuthAppStatusAnswer | null;
  isAccessAppInstalled: boolean;
  pollCount: number;
  /** The settings are being edited already. */
  isEditTwoFaContextBlocked: boolean;
  phoneSupportedChannels: TwoFaChannel[];
  flowType?: TwoFaFlowType;
  editContext?: TwoFaEditContext;
  /** Where onboarding asks for the security phone. */
  form?: FormSlot<{ phoneNumber: string | null; phoneNumber_COUNTRY: string | null }>;
  accessApp?: TwoFaAccessApp | null;
  accessAppDeviceBindings?: LookupListItem[];
  currentAccessAppDispatchTarget?: DispatchTarget | null;
  registrationTokenResponse?: RegistrationTokenResponse;
}

/** The state comes with the signed-in app; the pages of the login read it before. */
export const TWO_FA_STATE = new StateToken<TwoFaStateModel | undefined>('twofa');
