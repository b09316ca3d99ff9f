import { LoginStatus } from '@app/server/actions/auth.actions';
import type { LoginAnswer } from './login-answer';

/** What every state that talks to the login server keeps of the last answer. */
export interface LoginStepStateModel {
  nevisStatus: LoginStatus;
  response: LoginAnswer | null;
}

export const loginStepDefaults: LoginStepStateModel = { nevisStatus: LoginStatus.NOT_AUTHENTICATED, response: null };
