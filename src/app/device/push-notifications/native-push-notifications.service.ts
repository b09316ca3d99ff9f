/*
 * Turns what the phone's push service reports into store actions and asks for the permission it
 * needs. Permission, registration and token are separate steps: requestPermission stores the
 * answer and, after a yes, dispatches the action for registering; registerDevice starts the
 * registration with the plugin; the token or an error comes back later through the listeners.
 * Those are added in the constructor, so they exist from the first injection of the service.
 */
import { inject, Injectable } from '@angular/core';
import { Capacitor } from '@capacitor/core';
import { PushNotifications } from '@capacitor/push-notifications';
import { Store } from '@ngxs/store';
import { firstValueFrom } from 'rxjs';
import { tableOf } from '@app/base/types';
import { BootUpdateDeviceInformation } from '@app/server/boot/boot.actions';
import {
  PushNotificationsPushNotificationActionExecute,
  PushNotificationsPushNotificationReceived,
  PushNotificationsPushNotificationRegistrationError,
  PushNotificationsRegisterDevice,
  PushNotificationsUpdatePushNotificationsPermissions,
  PushPermissionStatus,
} from '@app/server/actions/push-notifications.actions';
import { BackendExceptionLogService } from '@app/server/logging/backend-exception-log.service';
import { PushNotificationsService } from './push-notifications.service';

@Injectable()
export class NativePushNotificationsService extends PushNotificationsService {
  private readonly store = inject(Store);
  private readonly backendExceptionLogService = inject(BackendExceptionLogService);

  constructor() {
    super();
    // The token arrives here and not as the result of registerDevice. It goes into the device
    // information together with the type of push service.
    void PushNotifications.addListener('registration', ({ value }) => {
      this.store.dispatch(
        new BootUpdateDeviceInformation({ deviceId: value, deviceType: pushDeviceType(), pushOptOut: 'N' }),
      );
    });
    void PushNotifications.addListener('pushNotificationReceived', (notification) => {
      this.store.dispatch(new PushNotificationsPushNotificationReceived(notification));
    });
    void PushNotifications.addListener('pushNotificationActionPerformed', (tap) => {
      this.store.dispatch(new PushNotificationsPushNotificationActionExecute(tap));
    });
    void PushNotifications.addListener('registrationError', (failure) => {
      this.backendExceptionLogService.logNativeExceptionEntry(failure);
      this.store.dispatch(new PushNotificationsPushNotificationRegistrationError(failure));
    });
  }

  async requestPermission(): Promise<void> {
    const { GRANTED, NOT_GRANTED } = PushPermissionStatus;
    // Stays false when the request throws, so a failure and a refusal both end as NOT_GRANTED.
    // Only the log tells them apart: an exception entry for the first, an information entry for
    // the second.
    let granted = false;
    try {
      granted = (await PushNotifications.requestPermissions()).receive === 'granted';
      if (!granted) {
        this.backendExceptionLogService.logNativeInformationEntry(
          `PushNotification permissions status: ${NOT_GRANTED}`,
        );
      }
    } catch (failure) {
      this.backendExceptionLogService.logNativeExceptionEntry(failure);
    }
    const update = new PushNotificationsUpdatePushNotificationsPermissions(granted ? GRANTED : NOT_GRANTED);
    // The permission is dispatched before the registration. With "denied" the list holds the
    // update alone. The default value keeps firstValueFrom from rejecting when the dispatch
    // completes without a value.
    await firstValueFrom(this.store.dispatch(granted ? [update, new PushNotificationsRegisterDevice()] : [update]), {
      defaultValue: undefined,
    });
  }

  registerDevice(): Promise<void> {
    // Resolving does not yet mean that there is a token; "registration" or "registrationError"
    // tells the outcome.
    return PushNotifications.register();
  }
}

/**
 * A platform without an entry, such as "web", gives null.
 */
function pushDeviceType(): 'APPLE' | 'GOOGLE' | null {
  const types: Record<string, 'APPLE' | 'GOOGLE'> = tableOf({ ios: 'APPLE', android: 'GOOGLE' });
  return types[Capacitor.getPlatform()] ?? null;
}
