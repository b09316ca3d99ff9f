/*
 * Wraps the message selected in the store for the details page and dispatches the action that
 * marks it as read. Neither takes a notification: the selection in the store decides which one is
 * meant.
 */
import { inject, Injectable } from '@angular/core';
import { Store } from '@ngxs/store';
import { map } from 'rxjs';
import { NotificationsSetSelectedNotificationAsRead } from '@app/store/notifications/notifications.actions';
import { NotificationsState } from '@app/store/notifications/notifications.state';

@Injectable({ providedIn: 'root' })
export class NotificationDetailsFacade {
  private readonly store = inject(Store);

  readonly viewState$ = this.store.select(NotificationsState.getSelectedMessage).pipe(map((message) => ({ message })));

  readSelectedNotification(): void {
    this.store.dispatch(new NotificationsSetSelectedNotificationAsRead());
  }
}
