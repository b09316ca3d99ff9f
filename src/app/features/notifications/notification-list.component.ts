/*
 * Lists the notifications in titled groups and opens one when its row is clicked. The facade
 * supplies the groups together with the loading and no-data flags, which the content template
 * takes as its view state. A click selects the notification in the store before navigating, since
 * the details page reads its message from there.
 */
import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { TranslatePipe } from '@ngx-translate/core';
import { NavigationService } from '@app/interaction/navigation/navigation.service';
import type { Notification } from '@app/store/notifications/notification';
import { VectorAnimationComponent } from '@app/shared/page/animations/vector-animation.component';
import { ContentTemplateComponent } from '@app/shared/page/templates/content-template.component';
import { HeaderTemplateComponent } from '@app/shared/page/templates/header-template.component';
import { NotificationWidgetComponent } from './notification-widget.component';
import { NotificationListFacade } from './notification-list.facade';

/** Everything that the platform tells its participants, what is new first. */
@Component({
  selector: 'tlm-notification-list',
  imports: [
    ContentTemplateComponent,
    HeaderTemplateComponent,
    IonContent,
    IonHeader,
    NotificationWidgetComponent,
    TranslatePipe,
    VectorAnimationComponent,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <ion-header>
      <tlm-header-template pageTitle="communications.title.Notifications" [canGoBack]="true" />
    </ion-header>
    <ion-content>
      <tlm-content-template
        pageTitle="communications.title.Notifications"
        [viewState]="viewState()"
        [customNoDataSection]="true"
      >
        @for (group of viewState().notificationGroups; track group.category) {
          <h2 class="group-title">{{ titles[group.category] | translate }}</h2>
          <div class="rows">
            @for (notification of group.items; track $index) {
              <tlm-notification-widget
                [notification]="notification"
                [unread]="group.category === 'unread'"
                (tlmClick)="open($event)"
              />
            }
          </div>
        }
        <div no-data-loaded class="no-data">
          <tlm-vector-animation path="assets/animations/no-data-pinwheel.json" [loop]="2" />
          <p class="P1">{{ 'communications.label.NoData' | translate }}</p>
        </div>
      </tlm-content-template>
    </ion-content>
  `,
  styles: `
    .group-title:first-of-type {
      margin-block-start: 0;
    }
    .no-data {
      width: 100%;
    }
    tlm-vector-animation {
      max-width: 160px;
      margin: 0 auto 8px;
      background: url('/assets/bg/notification.svg') center / contain no-repeat;
    }
  `,
})
export class NotificationListComponent {
  private readonly facade = inject(NotificationListFacade);
  private readonly navigationService = inject(NavigationService);

  /**
   * The template reads notificationGroups from the first rendering on, so the stream must emit on
   * subscription, as a store select does.
   */
  protected readonly viewState = toSignal(this.facade.viewState$, { requireSync: true });
  /**
   * Translation keys by group category. The template looks them up with group.category, so a new
   * category needs an entry here to get a heading. The 'unread' category also decides which rows
   * are shown as unread.
   */
  protected readonly titles = {
    unread: 'communications.title.UnreadNotifications',
    read: 'communications.title.ReadNotifications',
  };

  /**
   * The widget emits the notification itself and not its position, so tracking the rows by index
   * can't open the wrong one.
   */
  protected open(notification: Notification): void {
    // Comes before the navigation so that the details page finds this notification and not the one
    // opened before it.
    this.facade.openNotification(notification);
    // The path is absolute, so it has to follow when the routes are moved. Nothing here waits for
    // the navigation to end.
    void this.navigationService.navigateForward('/main/tabs/overview/notifications/details');
  }
}
