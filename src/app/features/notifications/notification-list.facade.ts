/*
 * Turns the store's notification groups into the view state of the list page and passes the chosen
 * notification to the store. Only the number of groups decides noData: an empty list gives true,
 * while a single group counts as data whatever it holds.
 */
import { inject, Injectable } from '@angular/core';
import { Store } from '@ngxs/store';
import { map } from 'rxjs';
import type { Notification } from '@app/store/notifications/notification';
import { NotificationsSelectNotification } from '@app/store/notifications/notifications.actions';
import { NotificationsState } from '@app/store/notifications/notifications.state';

@Injectable({ providedIn: 'root' })
export class NotificationListFacade {
  private readonly store = inject(Store);

  /** The messages came with the login, so nothing is ever loading. */
  readonly viewState$ = this.store.select(NotificationsState.getNotificationGroups).pipe(
    map((notificationGroups) => ({
      notificationGroups,
      pageLoading: false,
      pageLoadingFailed: false,
      noData: !notificationGroups.length,
    })),
  );

  openNotification(notification: Notification): void {
    this.store.dispatch(new NotificationsSelectNotification(notification));
  }
}
