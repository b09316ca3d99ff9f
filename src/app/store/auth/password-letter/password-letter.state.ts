import { inject, Injectable } from '@angular/core';
import { Action, Selector, State, Store, type StateContext } from '@ngxs/store';
import { switchMap, tap, type Observable } from 'rxjs';
import { AlertQueue } from '@app/server/actions/alert.actions';
import { AuthUpdateNevisStatus, BiometricStatus, LoginStatus } from '@app/server/actions/auth.actions';
import { atTheEnd } from '@app/server/errors/at-the-end';
import { handleRequestErrors } from '@app/server/errors/handle-request-errors';
import { onceAtATime } from '@app/server/errors/once-at-a-time';
import { WebApiService } from '@app/server/web-api/web-api.service';
import { endBiometricLogin } from '../biometrics/end-biometric-login';
import { IdentityQuestionnaireState } from '../identity-questionnaire/identity-questionnaire.state';
import { LOGIN_STATE } from '../login-state.types';
import { AuthEndpointAction } from '../login/login-answer';
import { loginStepDefaults, type LoginStepStateModel } from '../login/login-step';
import { LoginStepCall } from '../login/login-step-call';
import { UserIdentificationState } from '../user-identification/user-identification.state';
import {
  PasswordLetter2FaChallengeSendPasswordLetter,
  PasswordLetterRequestPasswordLetterWithConfirmation,
  PasswordLetterResetAccount,
  PasswordLetterSendPasswordLetter,
} from './password-letter.actions';

export interface PasswordLetterStateModel extends LoginStepStateModel {
  /** The letter was requested in place of a second factor, by somebody who is signed in. */
  twoFaChallengePasswordSent: boolean;
  isLoading: boolean;
}

type PasswordLetterContext = StateContext<PasswordLetterStateModel>;

/** The button of the question that agrees to the account being blocked. */
export const BLOCK_ACCOUNT_ACTION = 'confirm-request-password-password-letter-block';

/** The letter with a temporary password. The account is blocked until it is used. */
@State<PasswordLetterStateModel>({
  name: 'passwordLetter',
  defaults: { ...loginStepDefaults, twoFaChallengePasswordSent: false, isLoading: false },
})
@Injectable()
export class PasswordLetterState {
  private readonly store = inject(Store);
  private readonly webApi = inject(WebApiService);
  private readonly stepCall = inject(LoginStepCall);

  @Selector()
  static getState(state: PasswordLetterStateModel): PasswordLetterStateModel {
    return state;
  }

  @Selector()
  static isLoading(state: PasswordLetterStateModel): boolean {
    return state.isLoading;
  }

  @Action(PasswordLetterSendPasswordLetter)
  sendPasswordLetter(context: PasswordLetterContext): Observable<unknown> {
    return this.requestLetter(context, AuthEndpointAction.FORGOT_PASSWORD, {
      isiwebuserid: this.store.selectSnapshot(LOGIN_STATE).userId,
      email: this.store.selectSnapshot(UserIdentificationState.getEmailId),
      userAnswer: this.store.selectSnapshot(IdentityQuestionnaireState.getUserAnswer),
      originator: 'mobile',
    });
  }

  @Action(PasswordLetterResetAccount)
  requestPasswordLetter(context: PasswordLetterContext): Observable<unknown> {
    return this.requestLetter(context, AuthEndpointAction.REQUEST_PASSWORD_LETTER, {});
  }

  @Action(PasswordLetter2FaChallengeSendPasswordLetter)
  twoFaChallengeSendPasswordLetter(context: PasswordLetterContext): Observable<unknown> {
    return this.whileLoading(context, () =>
      this.webApi.post('authentication', 'passwordLetter', {}).pipe(
        handleRequestErrors(context),
        tap(() => context.patchState({ twoFaChallengePasswordSent: true })),
        switchMap(() => endBiometricLogin(this.store, BiometricStatus.RENEW)),
      ),
    );
  }

  @Action(PasswordLetterRequestPasswordLetterWithConfirmation)
  confirmRequestPasswordLetter(context: PasswordLetterContext): void {
    context.dispatch(
      new AlertQueue({
        id: 'confirm-request-password-letter-alert',
        headerNlsKey: 'twoStepVerification.title.PasswordLetterAlert',
        message: 'twoStepVerification.text.PasswordLetterAlert',
        actions: [
          { textKey: 'global.button.Cancel', action: 'confirm-request-password-password-letter-alert' },
          { textKey: 'twoStepVerification.button.Block', action: BLOCK_ACCOUNT_ACTION },
        ],
      }),
    );
  }

  private requestLetter(context: PasswordLetterContext, action: string, request: object): Observable<unknown> {
    return this.whileLoading(context, () =>
      this.stepCall.ask(context, action, request).pipe(
        switchMap(() => endBiometricLogin(this.store, BiometricStatus.RENEW)),
        switchMap(() =>
          context.dispatch(new AuthUpdateNevisStatus(LoginStatus.SUCCESSFULLY_REQUESTED_PASSWORD_LETTER)),
        ),
      ),
    );
  }

  private whileLoading(context: PasswordLetterContext, request: () => Observable<unknown>): Observable<unknown> {
    return onceAtATime(this, 'letter', () => {
      context.patchState({ isLoading: true });
      return request().pipe(atTheEnd(() => context.patchState({ isLoading: false })));
    });
  }
}
