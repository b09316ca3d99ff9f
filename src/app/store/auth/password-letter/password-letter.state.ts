import { inject, Injectable } from '@angular/core';
import { Action, Selector, State, Store, type StateContext } from '@ngxs/store';
import { pipe, switchMap, tap, type MonoTypeOperatorFunction, type Observable } from 'rxjs';
import { AlertQueue } from '@app/server/actions/alert.actions';
import { AuthUpdateNevisStatus, BiometricStatus, LoginStatus } from '@app/server/actions/auth.actions';
import { atTheEnd } from '@app/server/errors/at-the-end';
import { ExceptionClearAll } from '@app/server/errors/exception.actions';
import { handleRequestErrors } from '@app/server/errors/handle-request-errors';
import { WebApiService } from '@app/server/web-api/web-api.service';
import { LastingChanges } from '@app/interaction/lasting-changes/lasting-changes';
import { endBiometricLogin } from '../biometrics/end-biometric-login';
import { IdentityQuestionnaireState } from '../identity-questionnaire/identity-questionnaire.state';
import { LOGIN_STATE } from '../login-state.types';
import { handleAuthenticationResponse } from '../login/handle-authentication-response';
import { AuthEndpointAction, LOGIN_CONTROLLER, type LoginAnswer } from '../login/login-answer';
import { loginStepDefaults, type LoginStepStateModel } from '../login/login-step';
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
  private readonly lastingChanges = inject(LastingChanges);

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
    return this.orderLetter(
      context,
      () => this.webApi.post('authentication', 'passwordLetter', {}),
      pipe(
        handleRequestErrors(context),
        tap(() => context.patchState({ twoFaChallengePasswordSent: true })),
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
    return this.orderLetter<LoginAnswer | null>(
      context,
      () => this.webApi.post(LOGIN_CONTROLLER, action, request),
      pipe(handleAuthenticationResponse(context), handleRequestErrors(context)),
    ).pipe(
      switchMap(() => context.dispatch(new AuthUpdateNevisStatus(LoginStatus.SUCCESSFULLY_REQUESTED_PASSWORD_LETTER))),
    );
  }

  private orderLetter<Answer>(
    context: PasswordLetterContext,
    post: () => Observable<Answer>,
    receive: MonoTypeOperatorFunction<Answer>,
  ): Observable<unknown> {
    const giveUpSecret = () => endBiometricLogin(this.store, BiometricStatus.RENEW);
    return this.lastingChanges.make(this, 'letter', {
      subject: this.store.selectSnapshot(LOGIN_STATE).userId,
      isApartFromWizard: true,
      send: () => {
        context.dispatch(new ExceptionClearAll());
        context.patchState({ isLoading: true });
        return post();
      },
      receive: pipe(
        receive,
        switchMap(giveUpSecret),
        atTheEnd(() => context.patchState({ isLoading: false })),
      ),
      // No call tells whether the account is blocked, so its secret may be of no more use.
      fetchAnew: giveUpSecret,
    });
  }
}
