/*
 * Answers the questions an app puts to its phone with constants and with values from the build and
 * the settings, so callers need no branch for the browser. The app counts as being in front:
 * getAppActiveState answers FOREGROUND and appStateChange stays silent. SimulatedNativeAppService
 * builds on this class, replaces canOpenAccessApp and openUrl, and reports its moves to the store
 * directly, not through appStateChange.
 */
import { Injectable } from '@angular/core';
import { NEVER } from 'rxjs';
import { AppVersion } from '@app/base/settings/build-config';
import { settings } from '@app/base/settings/settings';
import { AppActiveState } from '@app/server/session/application.actions';
import { NativeAppService, type AppInfo, type DeviceInfo } from './native-app.service';

/** A plain browser in the place of the phone: fixed facts, and no other app to open. */
@Injectable()
export class BrowserNativeAppService extends NativeAppService {
  readonly appStateChange = NEVER;

  async canOpenUrl(): Promise<{ value: boolean }> {
    return { value: false };
  }

  async canOpenAccessApp(): Promise<boolean> {
    return false;
  }

  /**
   * Nothing is opened here; the answer only lets the caller go on.
   */
  async openUrl(): Promise<{ completed: boolean }> {
    return { completed: true };
  }

  async exitApp(): Promise<void> {}

  /**
   * An empty text means that no address started the app, as in PhoneNativeAppService.
   */
  async getLaunchUrl(): Promise<string> {
    return '';
  }

  async getAppActiveState(): Promise<AppActiveState> {
    return AppActiveState.FOREGROUND;
  }

  async getDeviceId(): Promise<{ identifier: string }> {
    return { identifier: settings.browserDeviceIdentifier };
  }

  async getDeviceInfo(): Promise<DeviceInfo> {
    // Code that branches on the platform takes its iPhone path in a browser. Although isVirtual is
    // true, BrowserDeviceIntegrityService raises no objection, because it does not read these
    // facts.
    return {
      diskFree: 12228108288,
      appVersion: AppVersion.version,
      appBuild: String(AppVersion.build),
      appId: settings.packageIdentifier,
      appName: 'RodaduZaredi',
      operatingSystem: 'ios',
      osVersion: '11.2',
      platform: 'ios',
      memUsed: 93851648,
      diskTotal: 499054952448,
      model: 'iPhone',
      manufacturer: 'Apple',
      isVirtual: true,
      webViewVersion: '1.0.2',
    };
  }

  async getDeviceBatteryInfo(): Promise<{ batteryLevel: number; isCharging: boolean }> {
    return { batteryLevel: -1, isCharging: true };
  }

  async getDeviceLanguageCode(): Promise<null> {
    return null;
  }

  async getAppInfo(): Promise<AppInfo> {
    return {
      name: 'RodaduZaredi',
      id: settings.packageIdentifier,
      build: String(AppVersion.build),
      version: AppVersion.version,
    };
  }

  async getDeviceRegion(): Promise<null> {
    return null;
  }
}
