import { inject, Injectable } from '@angular/core';
import { Action, Selector, State, Store, type StateContext } from '@ngxs/store';
import { NativeAppService } from '@app/device/native-app/native-app.service';
import { getAccountForUser, type DispatchTarget } from '@app/server/actions/auth.actions';
import type { TwoFaChannel } from '@app/server/actions/two-fa.actions';
import { loginStepDefaults, type LoginStepStateModel } from '../login/login-step';
import {
  AccessAppCheckAccessAppPresenceAtLogin,
  AccessAppSetAccessAppDispatchTargets,
  AccessAppSetActiveChannels,
} from './access-app.actions';

export interface AccessAppStateModel extends LoginStepStateModel {
  /** The phone that confirms the login. */
  selectedDispatchTarget: DispatchTarget | null;
  dispatchTargets: DispatchTarget[] | null;
  isAccessAppInstalled: boolean;
  activeChannels: TwoFaChannel[] | null;
}

type AccessAppContext = StateContext<AccessAppStateModel>;

/** The authenticator app as far as the login knows it: whether it is on this phone and which phones are bound to it. */
@State<AccessAppStateModel>({
  name: 'accessApp',
  defaults: {
    ...loginStepDefaults,
    selectedDispatchTarget: null,
    dispatchTargets: null,
    isAccessAppInstalled: false,
    activeChannels: null,
  },
})
@Injectable()
export class AccessAppState {
  private readonly store = inject(Store);
  private readonly nativeApp = inject(NativeAppService);

  @Selector()
  static isAccessAppInstalled(state: AccessAppStateModel): boolean {
    return state.isAccessAppInstalled;
  }

  @Selector()
  static getSelectedDispatchTarget(state: AccessAppStateModel): DispatchTarget | null {
    return state.selectedDispatchTarget;
  }

  @Action(AccessAppSetAccessAppDispatchTargets)
  setAccessAppDispatchTargets(
    context: AccessAppContext,
    { dispatchTargets }: AccessAppSetAccessAppDispatchTargets,
  ): void {
    const selectedDispatchTarget = this.store.selectSnapshot(getAccountForUser)?.talvorAccessDispatchTarget ?? null;
    context.patchState({ dispatchTargets, selectedDispatchTarget });
  }

  @Action(AccessAppSetActiveChannels)
  setActiveChannels(context: AccessAppContext, { activeChannels }: AccessAppSetActiveChannels): void {
    context.patchState({ activeChannels });
  }

  @Action(AccessAppCheckAccessAppPresenceAtLogin)
  async checkAccessAppPresenceAtLogin(context: AccessAppContext): Promise<void> {
    const isAccessAppInstalled = await this.nativeApp.canOpenAccessApp().catch(() => false);
    context.patchState({ isAccessAppInstalled });
  }
}
