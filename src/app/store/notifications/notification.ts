import { From } from '@app/base/sequences';
import type { LoginMessage } from '../auth/login-messages/login-message';

/** A message of the platform that does not close the login. */
export interface Notification extends LoginMessage {
  /** Names one revision of the message in one environment, so that a changed message counts as new. */
  fullId?: string;
}

export interface NotificationGroup {
  category: 'unread' | 'read';
  items: Notification[];
}

export function fullIdOf({ id, revision }: LoginMessage, environment: string | null): string | undefined {
  if (id === undefined || id === null || !environment) {
    return undefined;
  }
  return `${environment}#${id}` + (revision === undefined || revision === null ? '' : `.${revision}`);
}

/** The new ones first, each group with the latest on top; what has no date comes before all dates. */
export function groupNotifications(
  notifications: Notification[],
  isRead: (notification: Notification) => boolean,
): NotificationGroup[] {
  const latestFirst = (items: Notification[]) => From(items).OrderByDescending(({ validFrom }) => validFrom);
  const groups: NotificationGroup[] = [
    { category: 'unread', items: latestFirst(notifications.filter((notification) => !isRead(notification))) },
    { category: 'read', items: latestFirst(notifications.filter(isRead)) },
  ];
  return groups.filter(({ items }) => items.length);
}
