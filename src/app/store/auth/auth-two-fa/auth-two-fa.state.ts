/*
 * Keeps the security-code step of the login: the masked phone, the channel of the next code and
 * whether a code is being checked. Asking for a new code and checking a typed one both pass
 * through one private call, which adds the client information and turns to the two-factor
 * endpoint. After a check, the status that comes back decides how the login goes on. Both handlers
 * look at the source of the action first and leave anything but the login's own alone. A new
 * account resets the whole state, a new session only the channel.
 */
import { inject, Injectable } from '@angular/core';
import { Action, Selector, State, type StateContext } from '@ngxs/store';
import { of, switchMap, type Observable } from 'rxjs';
import { AuthUpdateNevisStatus, LoginStatus } from '@app/server/actions/auth.actions';
import { BootFetchBootInfo } from '@app/server/boot/boot.actions';
import { TwoFaChannel, TwoFaSource } from '@app/server/actions/two-fa.actions';
import { atTheEnd } from '@app/server/errors/at-the-end';
import { latestRequest } from '@app/server/errors/latest-request';
import { onceAtATime } from '@app/server/errors/once-at-a-time';
import type { LookupListItem } from '@app/interaction/lookup-list/lookup-list-item';
import { AuthEstablishNewSession, AuthSetUserIdAndEnvironment } from '../auth.actions';
import { TwoFaRequestCode, TwoFaUpdateAuthTwoFaPhoneNumber, TwoFaVerifyTwoFaCode } from '../../two-fa/two-fa.actions';
import { AccessAppSetActiveChannels } from '../access-app/access-app.actions';
import { AuthStep } from '../flow/auth-step';
import { AuthEndpointAction } from '../login/login-answer';
import { LoginServer } from '../login/login-server';
import { loginStepDefaults, type LoginStepStateModel } from '../login/login-step';
import { LoginStepCall, type LoginStepCallOptions } from '../login/login-step-call';
import { maskPhoneNumber } from '../login/mask-phone-number';
import { buildTriedEverythingOptions } from '../login/tried-everything-options';

export interface AuthTwoFaStateModel extends LoginStepStateModel {
  /** The security phone as it is shown: only its last digits. */
  phoneNumber: string;
  /**
   * The channel of the last code asked for. The check of a code sends it along, so it has to
   * change with each request for a code.
   */
  channel: TwoFaChannel;
  isValidatingCode: boolean;
  /**
   * Without the access app, which setActiveChannels leaves out; empty until the active channels
   * are known.
   */
  phoneSupportedChannels: TwoFaChannel[];
}

type AuthTwoFaContext = StateContext<AuthTwoFaStateModel>;

const defaults: AuthTwoFaStateModel = {
  ...loginStepDefaults,
  phoneNumber: '',
  channel: TwoFaChannel.SMS,
  isValidatingCode: false,
  phoneSupportedChannels: [],
};

/** The security code that the login server may ask for. */
@State<AuthTwoFaStateModel>({ name: 'authTwoFa', defaults })
@Injectable()
export class AuthTwoFaState {
  private readonly loginServer = inject(LoginServer);
  private readonly stepCall = inject(LoginStepCall);

  @Selector()
  static getState(state: AuthTwoFaStateModel): AuthTwoFaStateModel {
    return state;
  }

  @Selector()
  static getNevisStatus(state: AuthTwoFaStateModel): LoginStatus {
    return state.nevisStatus;
  }

  @Selector()
  static isValidatingCode(state: AuthTwoFaStateModel): boolean {
    return state.isValidatingCode;
  }

  @Selector()
  static getPhoneNumber(state: AuthTwoFaStateModel): string {
    return state.phoneNumber;
  }

  @Selector()
  static getTroubleWithLoginOptions(): LookupListItem[] {
    return buildTriedEverythingOptions();
  }

  /** Where the server names no other, the next code comes as this one did. */
  @Selector()
  static getSubsequentPhoneChannel({ phoneSupportedChannels, channel }: AuthTwoFaStateModel): TwoFaChannel {
    // With two channels the one not used last is picked: after a code by SMS the other, after that
    // SMS again. A single channel is returned without comparing, so it wins even where the last
    // code came by another.
    return phoneSupportedChannels.length === 1
      ? phoneSupportedChannels[0]
      : (phoneSupportedChannels.find((other) => other !== channel) ?? channel);
  }

  /** The phone of one participant is nobody else's business. */
  @Action(AuthSetUserIdAndEnvironment)
  forgetAccount(context: AuthTwoFaContext): void {
    context.setState(defaults);
  }

  /** The login server sends the first code of every try by text message. */
  @Action(AuthEstablishNewSession)
  forgetChannel(context: AuthTwoFaContext): void {
    context.patchState({ channel: defaults.channel });
  }

  /** A new code leaves the login where it is. */
  @Action(TwoFaRequestCode)
  requestTwoFaCode(context: AuthTwoFaContext, { payload }: TwoFaRequestCode): Observable<unknown> | void {
    if (payload.source !== TwoFaSource.AUTH) {
      return;
    }
    // A request that names no channel repeats the last one. The choice is stored before sending,
    // so that the later check names the same channel.
    const channel = payload.channel ?? context.getState().channel;
    context.patchState({ channel });
    // The key 'code' is shared with goOn: a later call with it, here or there, takes the place of
    // this request.
    const isCurrent = latestRequest(this, 'code', this.stepCall.followStep());
    return this.ask(context, { otpCode: 'newotp', result: 'newcode', channel }, { isCurrent });
  }

  @Action(TwoFaVerifyTwoFaCode)
  verifyTwoFaCode(context: AuthTwoFaContext, { payload }: TwoFaVerifyTwoFaCode): Observable<unknown> | void {
    if (payload.source !== TwoFaSource.AUTH) {
      return;
    }
    return onceAtATime(this, 'verify', () => {
      context.patchState({ isValidatingCode: true });
      // The typed code travels in otpCode, the same field that holds the word newotp when a new
      // code is asked for.
      const request = { otpCode: payload.code, result: 'verify', channel: context.getState().channel };
      // atTheEnd stands behind switchMap, so the flag stays up while the actions of goOn run, not
      // just until the server has answered.
      return this.ask(context, request, { source: AuthStep.SECURITY_CODE }).pipe(
        switchMap((status) => this.goOn(context, status)),
        atTheEnd(() => context.patchState({ isValidatingCode: false })),
      );
    });
  }

  @Action(TwoFaUpdateAuthTwoFaPhoneNumber)
  updateAuthTwoFAPhoneNumber(
    context: AuthTwoFaContext,
    { phoneNumber }: TwoFaUpdateAuthTwoFaPhoneNumber,
  ): Promise<void> {
    // The state is written in the callback and so never holds the full number. A prefix of 41
    // would put (41) before the masked digits; without one they stand alone.
    return maskPhoneNumber(phoneNumber, (masked, prefix) =>
      context.patchState({ phoneNumber: prefix ? `(${prefix}) ${masked}` : masked }),
    );
  }

  @Action(AccessAppSetActiveChannels)
  setActiveChannels(context: AuthTwoFaContext, { activeChannels }: AccessAppSetActiveChannels): void {
    // Where the access app is the sole active channel the list becomes empty, and
    // getSubsequentPhoneChannel stays with the current channel.
    context.patchState({
      phoneSupportedChannels: activeChannels.filter((channel) => channel !== TwoFaChannel.ACCESS_APP),
    });
  }

  private goOn(context: AuthTwoFaContext, status: LoginStatus): Observable<unknown> {
    switch (status) {
      case LoginStatus.AUTHENTICATED:
        // Whoever has given the right code need not hear what became of another that was asked for.
        latestRequest(this, 'code');
        return context.dispatch(new BootFetchBootInfo());
      case LoginStatus.NEW_PASSWORD_REQUIRED:
        // Passed on as RECOVER_PASSWORD, so whoever must replace a password takes the same way as
        // whoever has forgotten it.
        return context.dispatch(new AuthUpdateNevisStatus(LoginStatus.RECOVER_PASSWORD));
      default:
        return of(undefined);
    }
  }

  /**
   * The request is spread last, so its fields win over client information of the same name.
   */
  private ask(context: AuthTwoFaContext, request: object, options: LoginStepCallOptions): Observable<LoginStatus> {
    const whole = { ...this.loginServer.clientInformation, ...request };
    return this.stepCall.ask(context, AuthEndpointAction.TWO_FACTOR_AUTHENTICATION, whole, options);
  }
}
