/*
 * Binds the abstract device services, which the rest of the app injects, to the classes that talk
 * to the phone's plugins. provideDeviceServices loads this module with a dynamic import, and only
 * on a native platform; a static import from code that a browser loads would bring the plugins
 * along. The same function makes DeviceInformation an alias of NativeAppService, so both tokens
 * lead to one PhoneNativeAppService.
 */
import { inject, provideAppInitializer, type EnvironmentProviders, type Provider } from '@angular/core';
import { NativeWebApiClient } from '@app/server/connection/native-web-api-client';
import { LogService } from '@app/server/logging/log.service';
import { BiometricService } from './biometric/biometric.service';
import { NativeBiometricService } from './biometric/native-biometric.service';
import { FileSystemService } from './file-system/file-system.service';
import { NativeFileSystemService } from './file-system/native-file-system.service';
import { HapticsService } from './haptics/haptics.service';
import { NativeHapticsService } from './haptics/native-haptics.service';
import { DeviceIntegrityService } from './integrity/device-integrity.service';
import { NativeDeviceIntegrityService } from './integrity/native-device-integrity.service';
import { KeyboardService } from './keyboard/keyboard.service';
import { NativeKeyboardService } from './keyboard/native-keyboard.service';
import { NativeAppService } from './native-app/native-app.service';
import { PhoneNativeAppService } from './native-app/phone-native-app.service';
import { NativePushNotificationsService } from './push-notifications/native-push-notifications.service';
import { PushNotificationsService } from './push-notifications/push-notifications.service';
import { NativeSecureStorageService } from './secure-storage/native-secure-storage.service';
import { SecureStorageService } from './secure-storage/secure-storage.service';
import { NativeSplashScreenService } from './splash-screen/native-splash-screen.service';
import { SplashScreenService } from './splash-screen/splash-screen.service';
import { NativeStatusBarService } from './status-bar/native-status-bar.service';
import { StatusBarService } from './status-bar/status-bar.service';
import { NativeTextZoomService } from './text-zoom/native-text-zoom.service';
import { TextZoomService } from './text-zoom/text-zoom.service';

/** Every device service over the phone's plugins. */
export function nativeDeviceServices(): (Provider | EnvironmentProviders)[] {
  // Angular creates a service at its first injection, not when it is listed here, so a listener
  // added in a constructor hears nothing before that. NativeWebApiClient takes its log as a
  // constructor argument, which is why it has a factory; inject works there because Angular runs
  // the factory in an injection context.
  return [
    { provide: BiometricService, useClass: NativeBiometricService },
    { provide: DeviceIntegrityService, useClass: NativeDeviceIntegrityService },
    { provide: FileSystemService, useClass: NativeFileSystemService },
    { provide: HapticsService, useClass: NativeHapticsService },
    { provide: KeyboardService, useClass: NativeKeyboardService },
    { provide: NativeAppService, useClass: PhoneNativeAppService },
    { provide: NativeWebApiClient, useFactory: () => new NativeWebApiClient(inject(LogService)) },
    { provide: PushNotificationsService, useClass: NativePushNotificationsService },
    { provide: SecureStorageService, useClass: NativeSecureStorageService },
    { provide: SplashScreenService, useClass: NativeSplashScreenService },
    { provide: StatusBarService, useClass: NativeStatusBarService },
    { provide: TextZoomService, useClass: NativeTextZoomService },
    // Both tell the store what the phone reports, also before anyone asks them for anything.
    provideAppInitializer(() => {
      // The results are dropped on purpose: creating the two services is the effect, as their
      // constructors add the plugin listeners. Without this, a keyboard or foreground change
      // before the first injection would not reach the store. Nothing is returned, so the start
      // does not wait for the listeners.
      inject(NativeAppService);
      inject(KeyboardService);
    }),
  ];
}
