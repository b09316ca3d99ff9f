import { Injectable } from '@angular/core';
import { Selector, State } from '@ngxs/store';
import { loginStepDefaults, type LoginStepStateModel } from '../login/login-step';

/** The letter with a temporary password. */
@State<LoginStepStateModel>({ name: 'passwordLetter', defaults: loginStepDefaults })
@Injectable()
export class PasswordLetterState {
  @Selector()
  static getState(state: LoginStepStateModel): LoginStepStateModel {
    return state;
  }
}
