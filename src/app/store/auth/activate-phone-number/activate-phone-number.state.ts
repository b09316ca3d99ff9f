import { Injectable } from '@angular/core';
import { Selector, State } from '@ngxs/store';
import { loginStepDefaults, type LoginStepStateModel } from '../login/login-step';

/** The security phone that the employer named and the participant has yet to activate. */
@State<LoginStepStateModel>({ name: 'activatePhoneNumber', defaults: loginStepDefaults })
@Injectable()
export class ActivatePhoneNumberState {
  @Selector()
  static getState(state: LoginStepStateModel): LoginStepStateModel {
    return state;
  }
}
