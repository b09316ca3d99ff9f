import { Injectable } from '@angular/core';
import { Selector, State } from '@ngxs/store';
import { loginStepDefaults, type LoginStepStateModel } from '../login/login-step';

/** The personal question that the login server may ask. */
@State<LoginStepStateModel>({ name: 'identityQuestionnaire', defaults: loginStepDefaults })
@Injectable()
export class IdentityQuestionnaireState {
  @Selector()
  static getState(state: LoginStepStateModel): LoginStepStateModel {
    return state;
  }
}
