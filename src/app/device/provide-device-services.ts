import type { EnvironmentProviders, Provider } from '@angular/core';
import { Capacitor } from '@capacitor/core';
import { DeviceInformation } from '@app/server/report/device-information';
import { browserDeviceServices } from './browser-device-services';
import { NativeAppService } from './native-app/native-app.service';

/** The device services for where the app runs. A browser never loads what talks to the phone's plugins. */
export async function provideDeviceServices(): Promise<(Provider | EnvironmentProviders)[]> {
  const reportedDevice = { provide: DeviceInformation, useExisting: NativeAppService };
  if (!Capacitor.isNativePlatform()) {
    return [browserDeviceServices(), reportedDevice];
  }
  const { nativeDeviceServices } = await import('./native-device-services');
  return [...nativeDeviceServices(), reportedDevice];
}
