/*
 * Joins the app to the phone through Capacitor's App, AppLauncher and Device plugins and the app's
 * own bridge. Most methods hand a question straight to a plugin, and a rejection goes to the
 * caller unlogged; getAppActiveState logs it first, and canOpenAccessApp logs it and answers
 * false. Changes between front and background come unasked through the listener added in the
 * constructor, which tells subscribers first and then the store.
 */
import { inject, Injectable } from '@angular/core';
import { App } from '@capacitor/app';
import { AppLauncher } from '@capacitor/app-launcher';
import { Capacitor, registerPlugin } from '@capacitor/core';
import { Device } from '@capacitor/device';
import { Store } from '@ngxs/store';
import { Subject } from 'rxjs';
import { settings } from '@app/base/settings/settings';
import { AppActiveState, ApplicationSetAppActiveState } from '@app/server/session/application.actions';
import { BackendExceptionLogService } from '@app/server/logging/backend-exception-log.service';
import { logFailure } from '../log-failure';
import { NativeAppService, type AppInfo, type DeviceInfo } from './native-app.service';

/** The app's own bridge into its native shell. */
const nativeBridge = registerPlugin<{ getDeviceRegion(): Promise<{ region: string }> }>('TlmNativeBridge');

/**
 * Used for asking about the authenticator app where the platform is not Android; on Android its
 * package name is asked for instead.
 */
const accessAppDeepLink = 'talvoraccess://x-callback-url/authenticate';

@Injectable()
export class PhoneNativeAppService extends NativeAppService {
  private readonly store = inject(Store);
  private readonly backendExceptionLogService = inject(BackendExceptionLogService);

  readonly appStateChange = new Subject<AppActiveState>();

  constructor() {
    super();
    // This reports changes only. The state at the start has to be asked for with
    // getAppActiveState.
    void App.addListener('appStateChange', ({ isActive }) => {
      const state = toActiveState(isActive);
      this.appStateChange.next(state);
      this.store.dispatch(new ApplicationSetAppActiveState(state));
    });
  }

  canOpenUrl(url: string): Promise<{ value: boolean }> {
    return AppLauncher.canOpenUrl({ url });
  }

  async canOpenAccessApp(): Promise<boolean> {
    const address = Capacitor.getPlatform() === 'android' ? settings.authenticatorPackageIdentifier : accessAppDeepLink;
    try {
      // The await has to stand inside the try: a promise returned as it is would reject past the
      // catch. logFailure would not do here, since it throws the failure again.
      return (await this.canOpenUrl(address)).value;
    } catch (failure) {
      this.backendExceptionLogService.logNativeExceptionEntry(failure);
      return false;
    }
  }

  openUrl(url: string): Promise<{ completed: boolean }> {
    return AppLauncher.openUrl({ url });
  }

  exitApp(): Promise<void> {
    return App.exitApp();
  }

  async getLaunchUrl(): Promise<string> {
    // The plugin has no answer when the app was started without an address; callers then get an
    // empty text instead of undefined.
    return (await App.getLaunchUrl())?.url ?? '';
  }

  getAppActiveState(): Promise<AppActiveState> {
    return logFailure(this.backendExceptionLogService, async () => toActiveState((await App.getState()).isActive));
  }

  getDeviceId(): Promise<{ identifier: string }> {
    return Device.getId();
  }

  async getDeviceInfo(): Promise<DeviceInfo> {
    // DeviceInfo has an index signature, which the plugin's interface type does not satisfy by
    // itself. Spreading into a new object gives a type that does.
    return { ...(await Device.getInfo()) };
  }

  getDeviceBatteryInfo(): Promise<{ batteryLevel?: number; isCharging?: boolean }> {
    return Device.getBatteryInfo();
  }

  getDeviceLanguageCode(): Promise<{ value: string }> {
    return Device.getLanguageCode();
  }

  getAppInfo(): Promise<AppInfo> {
    return App.getInfo();
  }

  async getDeviceRegion(): Promise<string> {
    return (await nativeBridge.getDeviceRegion()).region;
  }
}

function toActiveState(isActive: boolean): AppActiveState {
  return isActive ? AppActiveState.FOREGROUND : AppActiveState.BACKGROUND;
}
