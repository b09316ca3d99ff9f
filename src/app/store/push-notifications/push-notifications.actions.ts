import type { ReloadSource } from '@app/server/session/application.actions';
import type { PushNotificationData } from '@app/server/actions/push-notifications.actions';

export class PushNotificationsRequestPermissions {
  static readonly type = '[Push Notifications] Request permissions';
}

export class PushNotificationsProcessReceivedPushNotification {
  static readonly type = '[Push Notifications] Process received push notification';
  constructor(public readonly overviewInitialized?: boolean) {}
}

/** Takes the notification up again that the start address carries after a restart. */
export class PushNotificationsLoadPushNotificationFromSecureStorage {
  static readonly type = '[Push Notifications] Load push notification from secure storage';
  constructor(
    public readonly reloadSource: ReloadSource,
    public readonly notificationData: PushNotificationData,
  ) {}
}
