import { LoginStatus } from '@app/server/actions/auth.actions';
import type { LoginAnswer } from './login-answer';

/** What every state that talks to the login server keeps of the last answer. */
export interface LoginStepStateModel {
  nevisStatus: LoginStatus;
  response: LoginAnswer | null;
}

export const loginStepDefaults: LoginStepStateModel = { nevisStatus: LoginStatus.NOT_AUTHENTICATED, response: null };

/** A form that the store keeps at a path. */
export interface FormRecord<Model> {
  model?: Partial<{ [Field in keyof Model]: Model[Field] | null }> | null;
  dirty?: boolean | null;
  status?: string | null;
  errors?: unknown;
}
