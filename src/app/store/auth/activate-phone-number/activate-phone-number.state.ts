/*
 * Runs the login step in which a security phone is activated or skipped, and holds the masked
 * number that the page shows. Activating sends one request, lets LoginStepCall take in the answer
 * and moves the login on with the resulting status, adjusted when a new password is due. Skipping
 * just puts a question to the participant; the step itself does not move on from here. The number
 * is masked before it reaches the state.
 */
import { inject, Injectable } from '@angular/core';
import { Action, Selector, State, Store, type StateContext } from '@ngxs/store';
import { switchMap, type Observable } from 'rxjs';
import { AlertQueue } from '@app/server/actions/alert.actions';
import { LoginStatus } from '@app/server/actions/auth.actions';
import { onceAtATime } from '@app/server/errors/once-at-a-time';
import { recogniseUnknownOutcome } from '@app/server/errors/unknown-outcome';
import { AuthSubFlow } from '../auth.actions';
import { AuthStep } from '../flow/auth-step';
import { LOGIN_STATE } from '../login-state.types';
import { AuthEndpointAction } from '../login/login-answer';
import { loginStepDefaults, type LoginStepStateModel } from '../login/login-step';
import { LoginServer } from '../login/login-server';
import { LoginStepCall } from '../login/login-step-call';
import { maskPhoneNumber } from '../login/mask-phone-number';
import {
  ActivatePhoneNumberActivateSecurityPhoneNumber,
  ActivatePhoneNumberSkipSecurityPhoneActivationAlert,
  ActivatePhoneNumberUpdateSecurityPhoneNumber,
} from './activate-phone-number.actions';

export interface ActivatePhoneNumberStateModel extends LoginStepStateModel {
  /** As the page shows it, masked. */
  phoneNumber: string;
}

type ActivatePhoneNumberContext = StateContext<ActivatePhoneNumberStateModel>;

/** What the buttons of the question before skipping tell the page. */
export const SkipActivationAction = { ACTIVATE: 'apn-activate-number', SKIP: 'apn-skip-activation' } as const;

/** The security phone that the employer named and the participant has yet to activate. */
@State<ActivatePhoneNumberStateModel>({
  name: 'activatePhoneNumber',
  defaults: { ...loginStepDefaults, phoneNumber: '' },
})
@Injectable()
export class ActivatePhoneNumberState {
  private readonly store = inject(Store);
  private readonly stepCall = inject(LoginStepCall);
  private readonly loginServer = inject(LoginServer);

  @Selector()
  static getState(state: ActivatePhoneNumberStateModel): ActivatePhoneNumberStateModel {
    return state;
  }

  @Selector()
  static getPhoneNumber(state: ActivatePhoneNumberStateModel): string {
    return state.phoneNumber;
  }

  @Action(ActivatePhoneNumberActivateSecurityPhoneNumber)
  activateSecurityPhoneNumber(context: ActivatePhoneNumberContext): Observable<unknown> {
    const request = { originator: 'mobile', result: 'activatePhone' };
    const source = AuthStep.ACTIVATE_PHONE_NUMBER;
    // A second tap while the activation is running must not send the request again; onceAtATime
    // guards it under this key.
    return onceAtATime(this, 'activation', () => {
      // The activation goes to the RECOVER_PASSWORD endpoint in any sub flow; the sub flow matters
      // later, when the next step is chosen.
      const call$ = this.loginServer.ask(AuthEndpointAction.RECOVER_PASSWORD, request);
      return this.stepCall
        .receive(context, call$.pipe(recogniseUnknownOutcome()), { source })
        .pipe(switchMap((status) => this.stepCall.moveOn(this.withoutOldPassword(status))));
    });
  }

  @Action(ActivatePhoneNumberSkipSecurityPhoneActivationAlert)
  skipSecurityPhoneActivationAlert(context: ActivatePhoneNumberContext): void {
    // Queues the question and does nothing else. The ids of the two buttons come from
    // SkipActivationAction, so the page must compare against the same constants.
    context.dispatch(
      new AlertQueue({
        id: 'skip-phone-activation-alert',
        headerNlsKey: 'login.title.SkipPhoneActivationAlert',
        subheader: 'login.text.SkipPhoneActivationAlert',
        actions: [
          { textKey: 'global.button.ActivateNumber', action: SkipActivationAction.ACTIVATE },
          { textKey: 'global.button.SkipActivation', action: SkipActivationAction.SKIP },
        ],
      }),
    );
  }

  @Action(ActivatePhoneNumberUpdateSecurityPhoneNumber)
  updateSecurityPhoneNumber(
    context: ActivatePhoneNumberContext,
    { phoneNumber }: ActivatePhoneNumberUpdateSecurityPhoneNumber,
  ): Promise<void> {
    // The promise is returned so that NGXS treats the action as finished after the masking is
    // done. A prefix is put in front with a space: '+41' and '•••67' give '+41 •••67', and without
    // a prefix the masked number stands alone.
    return maskPhoneNumber(phoneNumber, (masked, prefix) =>
      context.patchState({ phoneNumber: prefix ? `${prefix} ${masked}` : masked }),
    );
  }

  /**
   * Only a login with a password can be followed by a change of that password. Whoever has come by face or finger types it
   * first.
   */
  private withoutOldPassword(status: LoginStatus): LoginStatus {
    const { subFlow, passwordForm } = this.store.selectSnapshot(LOGIN_STATE);
    // A status other than NEW_PASSWORD_REQUIRED asks for no password change and passes through
    // untouched.
    if (status !== LoginStatus.NEW_PASSWORD_REQUIRED) {
      return status;
    }
    // Outside the plain login, as after a forgotten password, the new password is set through
    // RECOVER_PASSWORD, whether or not one was typed.
    if (subFlow !== AuthSubFlow.LOGIN) {
      return LoginStatus.RECOVER_PASSWORD;
    }
    // With a typed password in the form the status stays NEW_PASSWORD_REQUIRED. A missing form or
    // an empty password gives PASSWORD_REQUIRED, so the old password is asked for before the
    // change.
    return passwordForm?.model?.password ? status : LoginStatus.PASSWORD_REQUIRED;
  }
}
