// Sent from below the state that answers it, beside which that state's other actions stand.
import { StateToken } from '@ngxs/store';

export class LoginMessagesSetTranslationsForLoginMessages {
  static readonly type = '[LoginMessages] Set Translations for Login Messages';
}

/** What the layers below the login read of it. */
export const LOGIN_MESSAGES_STATE = new StateToken<{ dataCenter: string | null; environment: string | null }>(
  'loginMessages',
);
