import { Injectable } from '@angular/core';
import { Action, Selector, State, StateContext } from '@ngxs/store';
import { AppVersion, EnvironmentSelector } from '@app/base/settings/build-config';
import { ConfigSetBaseUrl, ConfigSetEnvironment, ConfigSetSessionTimeout } from './config.actions';

export interface VersionInfo {
  version: string;
  buildVersion: number;
}

export interface ConfigStateModel extends VersionInfo {
  /** The base address last given to the request service. */
  baseUrl: string;
  env: string;
  /** Whether the calls go to the address of a signed-in session. */
  isConnectedToBackend: boolean;
  /** Milliseconds without a request after which the participant is logged out. */
  sessionTimeout: number;
}

/** The running build, the server it talks to and how long a session may rest. */
@State<ConfigStateModel>({
  name: 'config',
  defaults: {
    version: AppVersion.version,
    buildVersion: AppVersion.build,
    baseUrl: EnvironmentSelector.baseUrl,
    env: EnvironmentSelector.name,
    isConnectedToBackend: false,
    sessionTimeout: 600000,
  },
})
@Injectable()
export class ConfigState {
  @Selector()
  static getState(state: ConfigStateModel): ConfigStateModel {
    return state;
  }

  @Selector()
  static getVersionInfo({ version, buildVersion }: ConfigStateModel): VersionInfo {
    return { version, buildVersion };
  }

  @Action(ConfigSetBaseUrl)
  setBaseUrl(context: StateContext<ConfigStateModel>, { payload }: ConfigSetBaseUrl): void {
    context.patchState({
      baseUrl: payload,
      isConnectedToBackend: payload.indexOf('TalvorPlusParticipant2/services') > 0,
      env: EnvironmentSelector.name,
    });
  }

  @Action(ConfigSetEnvironment)
  setEnvironment(context: StateContext<ConfigStateModel>, { payload }: ConfigSetEnvironment): void {
    context.patchState({ env: payload });
  }

  /** An answer that names no timeout must not leave a session open for ever. */
  @Action(ConfigSetSessionTimeout)
  setSessionTimeout(context: StateContext<ConfigStateModel>, { payload }: ConfigSetSessionTimeout): void {
    if (payload > 0) {
      context.patchState({ sessionTimeout: payload });
    }
  }
}
