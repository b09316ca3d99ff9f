/*
 * Keeps the participant's answer to the personal question and sends it to the login server with
 * the user ID and the e-mail address. The answer is stored before the request is built, and the
 * request reads it from the state, so a repeated call can do without new data. The status that
 * comes back is handed to `LoginStepCall`, which moves the login on. A change of the account or an
 * update of the login status clears the answer.
 */
import { inject, Injectable } from '@angular/core';
import { Action, Selector, State, Store, type StateContext } from '@ngxs/store';
import { switchMap, type Observable } from 'rxjs';
import { AuthUpdateAuthStatus } from '@app/server/actions/auth.actions';
import { latestRequest } from '@app/server/errors/latest-request';
import { AuthSetUserIdAndEnvironment } from '../auth.actions';
import { AuthStep } from '../flow/auth-step';
import { LOGIN_STATE } from '../login-state.types';
import { AuthEndpointAction } from '../login/login-answer';
import { LoginServer } from '../login/login-server';
import { loginStepDefaults, type LoginStepStateModel } from '../login/login-step';
import { LoginStepCall } from '../login/login-step-call';
import { UserIdentificationState } from '../user-identification/user-identification.state';
import { IdentityQuestionnaireVerifyIdentityQuestionnaire } from './identity-questionnaire.actions';
import { toUserAnswer, type UserAnswer } from './user-answer';

export interface IdentityQuestionnaireStateModel extends LoginStepStateModel {
  /** Kept, as later requests of the same login send it again. */
  userAnswer: UserAnswer;
}

/** The personal question that the login server may ask. */
@State<IdentityQuestionnaireStateModel>({
  name: 'identityQuestionnaire',
  defaults: { ...loginStepDefaults, userAnswer: null },
})
@Injectable()
export class IdentityQuestionnaireState {
  private readonly store = inject(Store);
  private readonly loginServer = inject(LoginServer);
  private readonly stepCall = inject(LoginStepCall);

  @Selector()
  static getState(state: IdentityQuestionnaireStateModel): IdentityQuestionnaireStateModel {
    return state;
  }

  /**
   * Null means that no answer has been given yet or that it has been forgotten.
   */
  @Selector()
  static getUserAnswer(state: IdentityQuestionnaireStateModel): UserAnswer {
    return state.userAnswer;
  }

  /** It identifies the participant of one account only, and until the login is over. */
  @Action([AuthSetUserIdAndEnvironment, AuthUpdateAuthStatus])
  forgetAnswer(context: StateContext<IdentityQuestionnaireStateModel>): void {
    context.patchState({ userAnswer: null });
  }

  @Action(IdentityQuestionnaireVerifyIdentityQuestionnaire)
  verifyIdentityQuestionnaire(
    context: StateContext<IdentityQuestionnaireStateModel>,
    { data, sendNewPassword }: IdentityQuestionnaireVerifyIdentityQuestionnaire,
  ): Observable<unknown> {
    // With null as `data` the stored answer stays and is sent again; if there is none, the request
    // carries null.
    if (data) {
      context.patchState({ userAnswer: toUserAnswer(data) });
    }
    // Spreading `false` adds nothing, so the field `result` exists only when a new password is to
    // be sent.
    const request = {
      ...this.loginServer.clientInformation,
      isiwebuserid: this.store.selectSnapshot(LOGIN_STATE).userId,
      email: this.store.selectSnapshot(UserIdentificationState.getEmailId),
      userAnswer: context.getState().userAnswer,
      ...(sendNewPassword && { result: 'newcode' }),
    };
    // The check is created before the request starts and goes along with it.
    const isCurrent = latestRequest(this, 'answer', this.stepCall.followStep());
    const source = AuthStep.IDENTITY_QUESTIONNAIRE;
    // `moveOn` runs only for a status that `ask` emits; an error skips it and reaches the
    // dispatcher.
    return this.stepCall
      .ask(context, AuthEndpointAction.RECOVER_PASSWORD, request, { source, isCurrent })
      .pipe(switchMap((status) => this.stepCall.moveOn(status)));
  }
}
