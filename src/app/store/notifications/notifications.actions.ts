/*
 * Actions that load the stored read marks, select a notification and mark the selected one as
 * read.
 */
import type { Notification } from './notification';

export class NotificationsLoadNotificationStatuses {
  static readonly type = '[Notifications] Load Notification Statuses';
}

export class NotificationsSelectNotification {
  static readonly type = '[Notifications] Select Notification';
  constructor(public readonly notification: Notification) {}
}

/**
 * Carries no notification: it works on the selected one, so the selection must be dispatched
 * first.
 */
export class NotificationsSetSelectedNotificationAsRead {
  static readonly type = '[Notifications] Set Selected Notification As Read';
}
