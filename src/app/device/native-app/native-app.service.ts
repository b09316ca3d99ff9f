import type { Observable } from 'rxjs';
import type { AppActiveState } from '@app/server/session/application.actions';

export interface DeviceInfo {
  operatingSystem: string;
  osVersion: string;
  platform: string;
  model: string;
  manufacturer: string;
  isVirtual: boolean;
  [fact: string]: unknown;
}

export interface AppInfo {
  name: string;
  id: string;
  build: string;
  version: string;
}

/** The phone around the app: its facts, the app's place in front or behind, and other apps that can be opened. */
export abstract class NativeAppService {
  /** Each change between foreground and background. */
  abstract readonly appStateChange: Observable<AppActiveState>;

  abstract canOpenUrl(url: string): Promise<{ value: boolean }>;
  /** Whether the authenticator app is installed. */
  abstract canOpenAccessApp(): Promise<boolean>;
  /** `completed` tells that the other app has been opened. */
  abstract openUrl(url: string): Promise<{ completed: boolean }>;
  abstract exitApp(): Promise<void>;
  abstract getLaunchUrl(): Promise<string>;
  abstract getAppActiveState(): Promise<AppActiveState>;
  abstract getDeviceId(): Promise<{ identifier: string }>;
  abstract getDeviceInfo(): Promise<DeviceInfo>;
  abstract getDeviceBatteryInfo(): Promise<{ batteryLevel?: number; isCharging?: boolean }>;
  abstract getDeviceLanguageCode(): Promise<{ value: string } | null>;
  abstract getAppInfo(): Promise<AppInfo>;
  /** The country code of the device's region setting. */
  abstract getDeviceRegion(): Promise<string | null>;
}
