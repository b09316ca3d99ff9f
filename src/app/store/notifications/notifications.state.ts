/*
 * Keeps the ids of the notifications that were read, in the state and in the secure storage.
 * getAllMessages gives the non-critical login messages their full ids, and the count and the
 * groups compare these with readMessageIds. Opening a notification takes two actions, first the
 * selection and then the read mark, which finds the notification in the state. A write also brings
 * back ids that the device held but an earlier read failed to deliver.
 */
import { inject, Injectable } from '@angular/core';
import { Action, Selector, State, type StateContext } from '@ngxs/store';
import type { Observable } from 'rxjs';
import { SecureStorageFacade } from '@app/device/secure-storage/secure-storage.facade';
import { StorageKey } from '@app/device/secure-storage/storage-key';
import type { LoginMessage } from '../auth/login-messages/login-message';
import { LoginMessagesState } from '../auth/login-messages/login-messages.state';
import { fullIdOf, groupNotifications, type Notification, type NotificationGroup } from './notification';
import {
  NotificationsLoadNotificationStatuses,
  NotificationsSelectNotification,
  NotificationsSetSelectedNotificationAsRead,
} from './notifications.actions';

export interface NotificationsStateModel {
  selectedMessage?: Notification | null;
  /** Full ids in the order of opening. */
  readMessageIds: string[];
}

type NotificationsContext = StateContext<NotificationsStateModel>;

/** Which notifications were read on this device, whoever was logged in. */
@State<NotificationsStateModel>({ name: 'notifications', defaults: { readMessageIds: [] } })
@Injectable()
export class NotificationsState {
  private readonly secureStorage = inject(SecureStorageFacade);

  @Selector([LoginMessagesState.getNonCriticalLoginMessages, LoginMessagesState.getEnvironment])
  static getAllMessages(messages: LoginMessage[], environment: string | null): Notification[] {
    // The full id changes with the environment and the revision, so a read mark holds for just
    // that pair.
    return messages.map((message) => ({ ...message, fullId: fullIdOf(message, environment) }));
  }

  @Selector()
  static getReadMessageIds(state: NotificationsStateModel): string[] {
    return state.readMessageIds;
  }

  @Selector([NotificationsState.getAllMessages, NotificationsState.getReadMessageIds])
  static getUnreadNotificationCount(notifications: Notification[], readMessageIds: string[]): number {
    // A notification without a full id stays unread, because there is nothing to store for it. The
    // groups below apply the same rule from the other side, so the count and the unread group
    // agree.
    return notifications.filter(({ fullId }) => !fullId || !readMessageIds.includes(fullId)).length;
  }

  @Selector([NotificationsState.getAllMessages, NotificationsState.getReadMessageIds])
  static getNotificationGroups(notifications: Notification[], readMessageIds: string[]): NotificationGroup[] {
    return groupNotifications(notifications, ({ fullId }) => !!fullId && readMessageIds.includes(fullId));
  }

  @Selector()
  static getSelectedMessage(state: NotificationsStateModel): Notification | null {
    return state.selectedMessage ?? null;
  }

  /** The start does not wait for the device. */
  @Action(NotificationsLoadNotificationStatuses)
  loadNotificationStatuses(context: NotificationsContext): void {
    this.secureStorage.read(StorageKey.READ_NOTIFICATIONS).subscribe((stored) => {
      if (stored) {
        context.patchState({ readMessageIds: toIds(stored) });
      }
    });
  }

  @Action(NotificationsSelectNotification)
  selectNotification(context: NotificationsContext, { notification }: NotificationsSelectNotification): void {
    context.patchState({ selectedMessage: notification });
  }

  @Action(NotificationsSetSelectedNotificationAsRead)
  setSelectedNotificationAsRead(context: NotificationsContext): Observable<unknown> | void {
    const { selectedMessage, readMessageIds } = context.getState();
    const fullId = selectedMessage?.fullId;
    // Opening a read notification again writes nothing, which also keeps the list free of
    // duplicates.
    if (!fullId || readMessageIds.includes(fullId)) {
      return;
    }
    // Patched before the write for two reasons: the count falls without waiting for the device,
    // and the callback below finds the new id in the state.
    context.patchState({ readMessageIds: [...readMessageIds, fullId] });
    return this.secureStorage.write(StorageKey.READ_NOTIFICATIONS, (missed) => {
      // Read afresh, because the readMessageIds from above lacks the new id and others may have
      // been added before the storage calls back.
      const known = context.getState().readMessageIds;
      // The missed ids come first and the Set drops repetitions: 'PROD#1' missed and ['PROD#3']
      // known give 'PROD#1,PROD#3'. If nothing was missed, the known ids are written as they are.
      const ids = [...new Set([...toIds(missed), ...known])];
      // A longer list means that the missed text held ids new to the state, which has to take them
      // over to agree with what is stored.
      if (ids.length > known.length) {
        context.patchState({ readMessageIds: ids });
      }
      return ids.join(',');
    });
  }
}

/**
 * Undoes the join(',') of the write, so no id may contain a comma. Blanks around an id are
 * dropped, and without a text the list is empty.
 */
function toIds(stored: string | null): string[] {
  return stored ? stored.split(',').map((id) => id.trim()) : [];
}
