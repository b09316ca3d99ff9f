// Sent from below the states that answer them, beside which those states' other actions stand.
import { StateToken } from '@ngxs/store';

export enum PushPermissionStatus {
  GRANTED = 'GRANTED',
  NOT_GRANTED = 'NOT_GRANTED',
  NONE = 'NONE',
}

/** What the app reads of a notification that the phone delivers. */
export interface PushNotification {
  body?: string;
  data?: { webUserId?: string; monitorRuleId?: string } | null;
}

/** A tap on a notification. */
export interface PushNotificationTap {
  actionId?: string;
  notification: PushNotification;
}

/** Whose notification is being followed, and the rule at the server that leads to its task. */
export interface PushNotificationData {
  userId?: string | null;
  monitorRuleId?: string | null;
}

/** What the layers below the push notifications read of their state. */
export const PUSH_NOTIFICATIONS_STATE = new StateToken<{ notificationData: PushNotificationData | null }>(
  'pushNotifications',
);

export class PushNotificationsRegisterDevice {
  static readonly type = '[Push Notifications] Register device';
}

export class PushNotificationsUpdatePushNotificationsPermissions {
  static readonly type = '[Push Notifications] Update push notifications permissions';
  constructor(public readonly payload: PushPermissionStatus) {}
}

export class PushNotificationsPushNotificationReceived {
  static readonly type = '[Push Notifications] Push notification received';
  constructor(public readonly payload: PushNotification) {}
}

export class PushNotificationsPushNotificationActionExecute {
  static readonly type = '[Push Notifications] Push notification action execute';
  constructor(public readonly payload: PushNotificationTap) {}
}

export class PushNotificationsPushNotificationRegistrationError {
  static readonly type = '[Push Notifications] Push notification registration error';
  constructor(public readonly payload: unknown) {}
}

export class PushNotificationsLoadTheTaskDetailForPushNotification {
  static readonly type = '[Push Notifications] Load the task detail for push notification';
}
