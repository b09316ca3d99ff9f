import type { EnvironmentProviders, Provider } from '@angular/core';
import { Capacitor } from '@capacitor/core';
import { DeviceInformation } from '@app/server/report/device-information';
import { browserDeviceServices } from './browser-device-services';
import { NativeAppService } from './native-app/native-app.service';

/** The build puts `false` in its place wherever it optimises, and with that leaves out all that hangs on it. */
declare const ngDevMode: unknown;

/** The device services for where the app runs. A browser never loads what talks to the phone's plugins. */
export async function provideDeviceServices(): Promise<(Provider | EnvironmentProviders)[]> {
  const reportedDevice = { provide: DeviceInformation, useExisting: NativeAppService };
  if (!Capacitor.isNativePlatform()) {
    const simulated = ngDevMode ? (await import('./simulated-device-services')).simulatedDeviceServices() : [];
    return [browserDeviceServices(), simulated, reportedDevice];
  }
  const { nativeDeviceServices } = await import('./native-device-services');
  return [...nativeDeviceServices(), reportedDevice];
}
