import { inject, Injectable } from '@angular/core';
import { Action, Selector, State, type StateContext } from '@ngxs/store';
import { of, switchMap, type Observable } from 'rxjs';
import { AuthUpdateNevisStatus, LoginStatus } from '@app/server/actions/auth.actions';
import { BootFetchBootInfo } from '@app/server/boot/boot.actions';
import {
  TwoFaChannel,
  TwoFaRequestCode,
  TwoFaSource,
  TwoFaUpdateAuthTwoFaPhoneNumber,
  TwoFaVerifyTwoFaCode,
} from '@app/server/actions/two-fa.actions';
import { atTheEnd } from '@app/server/errors/at-the-end';
import { handleRequestErrors } from '@app/server/errors/handle-request-errors';
import { latestRequest } from '@app/server/errors/latest-request';
import { onceAtATime } from '@app/server/errors/once-at-a-time';
import type { LookupListItem } from '@app/ui/lookup-list/lookup-list-item';
import { AccessAppSetActiveChannels } from '../access-app/access-app.actions';
import { AuthStep } from '../flow/auth-step';
import { handleAuthenticationResponse, type AuthResponseOptions } from '../login/handle-authentication-response';
import { AuthEndpointAction, type LoginAnswer } from '../login/login-answer';
import { LoginServer } from '../login/login-server';
import { loginStepDefaults, type LoginStepStateModel } from '../login/login-step';
import { maskPhoneNumber } from '../login/mask-phone-number';
import { buildTriedEverythingOptions } from '../login/tried-everything-options';

export interface AuthTwoFaStateModel extends LoginStepStateModel {
  /** The security phone as it is shown: only its last digits. */
  phoneNumber: string;
  channel: TwoFaChannel;
  isValidatingCode: boolean;
  phoneSupportedChannels: TwoFaChannel[];
}

type AuthTwoFaContext = StateContext<AuthTwoFaStateModel>;

/** The security code that the login server may ask for. */
@State<AuthTwoFaStateModel>({
  name: 'authTwoFa',
  defaults: {
    ...loginStepDefaults,
    phoneNumber: '',
    channel: TwoFaChannel.SMS,
    isValidatingCode: false,
    phoneSupportedChannels: [],
  },
})
@Injectable()
export class AuthTwoFaState {
  private readonly loginServer = inject(LoginServer);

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
    return phoneSupportedChannels.length === 1
      ? phoneSupportedChannels[0]
      : (phoneSupportedChannels.find((other) => other !== channel) ?? channel);
  }

  /** A new code leaves the login where it is. */
  @Action(TwoFaRequestCode)
  requestTwoFaCode(context: AuthTwoFaContext, { payload }: TwoFaRequestCode): Observable<unknown> | void {
    if (payload.source !== TwoFaSource.AUTH) {
      return;
    }
    const channel = payload.channel ?? context.getState().channel;
    context.patchState({ channel });
    const isCurrent = latestRequest(this, 'code');
    return this.post({ otpCode: 'newotp', result: 'newcode', channel }).pipe(
      handleAuthenticationResponse(context),
      handleRequestErrors(context, { isCurrent }),
    );
  }

  @Action(TwoFaVerifyTwoFaCode)
  verifyTwoFaCode(context: AuthTwoFaContext, { payload }: TwoFaVerifyTwoFaCode): Observable<unknown> | void {
    if (payload.source !== TwoFaSource.AUTH) {
      return;
    }
    return onceAtATime(this, 'verify', () => {
      context.patchState({ isValidatingCode: true });
      const options: AuthResponseOptions = { source: AuthStep.SECURITY_CODE };
      return this.post({ otpCode: payload.code, result: 'verify', channel: context.getState().channel }).pipe(
        handleAuthenticationResponse(context, options),
        handleRequestErrors(context),
        switchMap(() => this.goOn(context)),
        atTheEnd(() => context.patchState({ isValidatingCode: false })),
      );
    });
  }

  @Action(TwoFaUpdateAuthTwoFaPhoneNumber)
  updateAuthTwoFAPhoneNumber(
    context: AuthTwoFaContext,
    { phoneNumber }: TwoFaUpdateAuthTwoFaPhoneNumber,
  ): Promise<void> {
    return maskPhoneNumber(phoneNumber, (masked, prefix) =>
      context.patchState({ phoneNumber: prefix ? `(${prefix}) ${masked}` : masked }),
    );
  }

  @Action(AccessAppSetActiveChannels)
  setActiveChannels(context: AuthTwoFaContext, { activeChannels }: AccessAppSetActiveChannels): void {
    context.patchState({
      phoneSupportedChannels: activeChannels.filter((channel) => channel !== TwoFaChannel.ACCESS_APP),
    });
  }

  private goOn(context: AuthTwoFaContext): Observable<unknown> {
    switch (context.getState().nevisStatus) {
      case LoginStatus.AUTHENTICATED:
        return context.dispatch(new BootFetchBootInfo());
      case LoginStatus.NEW_PASSWORD_REQUIRED:
        return context.dispatch(new AuthUpdateNevisStatus(LoginStatus.RECOVER_PASSWORD));
      default:
        return of(undefined);
    }
  }

  private post(request: object): Observable<LoginAnswer | null> {
    return this.loginServer.ask(AuthEndpointAction.TWO_FACTOR_AUTHENTICATION, {
      ...this.loginServer.clientInformation,
      ...request,
    });
  }
}
