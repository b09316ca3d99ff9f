import { Injectable } from '@angular/core';
import { Selector, State } from '@ngxs/store';
import { loginStepDefaults, type LoginStepStateModel } from '../login/login-step';

/** The security code that the login server may ask for. */
@State<LoginStepStateModel>({ name: 'authTwoFa', defaults: loginStepDefaults })
@Injectable()
export class AuthTwoFaState {
  @Selector()
  static getState(state: LoginStepStateModel): LoginStepStateModel {
    return state;
  }
}
