/*
 * Binds the device services to their browser versions for Angular's injector. Code that needs a
 * device feature injects the general class, such as BiometricService, and gets the browser class
 * named beside it, so it needs no question about the platform. The web API client comes from the
 * server folder but is bound here too, because it also has a native and a browser version.
 */
import type { Provider } from '@angular/core';
import { BrowserWebApiClient } from '@app/server/connection/browser-web-api-client';
import { NativeWebApiClient } from '@app/server/connection/native-web-api-client';
import { BiometricService } from './biometric/biometric.service';
import { BrowserBiometricService } from './biometric/browser-biometric.service';
import { BrowserFileSystemService } from './file-system/browser-file-system.service';
import { FileSystemService } from './file-system/file-system.service';
import { BrowserHapticsService } from './haptics/browser-haptics.service';
import { HapticsService } from './haptics/haptics.service';
import { BrowserDeviceIntegrityService } from './integrity/browser-device-integrity.service';
import { DeviceIntegrityService } from './integrity/device-integrity.service';
import { BrowserKeyboardService } from './keyboard/browser-keyboard.service';
import { KeyboardService } from './keyboard/keyboard.service';
import { BrowserNativeAppService } from './native-app/browser-native-app.service';
import { NativeAppService } from './native-app/native-app.service';
import { BrowserPushNotificationsService } from './push-notifications/browser-push-notifications.service';
import { PushNotificationsService } from './push-notifications/push-notifications.service';
import { BrowserSecureStorageService } from './secure-storage/browser-secure-storage.service';
import { SecureStorageService } from './secure-storage/secure-storage.service';
import { BrowserSplashScreenService } from './splash-screen/browser-splash-screen.service';
import { SplashScreenService } from './splash-screen/splash-screen.service';
import { BrowserStatusBarService } from './status-bar/browser-status-bar.service';
import { StatusBarService } from './status-bar/status-bar.service';
import { BrowserTextZoomService } from './text-zoom/browser-text-zoom.service';
import { TextZoomService } from './text-zoom/text-zoom.service';

/** Every device service as a plain browser can serve it. */
export function browserDeviceServices(): Provider[] {
  // The general class is the token, so injecting it yields the browser class; the browser class is
  // not bound under its own name by this list. When two providers name the same token, Angular
  // takes the later one, so an entry placed after this list, for instance one that binds
  // BiometricService to a simulated sensor, replaces the one given here. A new device service
  // needs its line here as well, or injecting it in a browser fails unless it is provided
  // elsewhere.
  return [
    { provide: BiometricService, useClass: BrowserBiometricService },
    { provide: DeviceIntegrityService, useClass: BrowserDeviceIntegrityService },
    { provide: FileSystemService, useClass: BrowserFileSystemService },
    { provide: HapticsService, useClass: BrowserHapticsService },
    { provide: KeyboardService, useClass: BrowserKeyboardService },
    { provide: NativeAppService, useClass: BrowserNativeAppService },
    { provide: NativeWebApiClient, useClass: BrowserWebApiClient },
    { provide: PushNotificationsService, useClass: BrowserPushNotificationsService },
    { provide: SecureStorageService, useClass: BrowserSecureStorageService },
    { provide: SplashScreenService, useClass: BrowserSplashScreenService },
    { provide: StatusBarService, useClass: BrowserStatusBarService },
    { provide: TextZoomService, useClass: BrowserTextZoomService },
  ];
}
