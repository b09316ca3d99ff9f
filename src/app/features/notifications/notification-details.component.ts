/*
 * Shows the message that is selected in the store and marks it as read once the page has been
 * entered. No message is passed in, so whoever opens this page has to select one first, as the
 * notification list does.
 */
import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import type { ViewDidEnter } from '@ionic/angular';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { NotificationContentComponent } from '@app/shared/page/messages/notification-content.component';
import { ContentTemplateComponent } from '@app/shared/page/templates/content-template.component';
import { HeaderTemplateComponent } from '@app/shared/page/templates/header-template.component';
import { NotificationDetailsFacade } from './notification-details.facade';

/** One notification in full, which makes it a read one. */
@Component({
  selector: 'tlm-notification-details',
  imports: [ContentTemplateComponent, HeaderTemplateComponent, IonContent, IonHeader, NotificationContentComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <ion-header><tlm-header-template [canGoBack]="true" /></ion-header>
    <ion-content>
      <tlm-content-template class="full-size">
        <tlm-notification-content [message]="viewState().message" />
      </tlm-content-template>
    </ion-content>
  `,
})
export class NotificationDetailsComponent implements ViewDidEnter {
  private readonly facade = inject(NotificationDetailsFacade);

  /**
   * requireSync needs a value on subscription, which the store select and the synchronous map
   * behind it deliver.
   */
  protected readonly viewState = toSignal(this.facade.viewState$, { requireSync: true });

  /**
   * Ionic calls this each time the page has become the active one, so the action is sent again
   * when the user returns to a page that was kept in the stack.
   */
  ionViewDidEnter(): void {
    this.facade.readSelectedNotification();
  }
}
