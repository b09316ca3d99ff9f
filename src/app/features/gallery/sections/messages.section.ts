import { ChangeDetectionStrategy, Component, signal } from '@angular/core';
import { MessageSeverity } from '@app/base/enums';
import type { ServerMessage } from '@app/base/types';
import { ButtonComponent } from '@app/shared/page/button/button.component';
import { MessageComponent } from '@app/shared/page/messages/message.component';
import { NotificationContentComponent } from '@app/shared/page/messages/notification-content.component';
import { PageBannerComponent } from '@app/shared/page/messages/page-banner.component';
import { StaticBannersComponent } from '@app/shared/page/messages/static-banners.component';
import { WidgetMessageComponent } from '@app/shared/page/messages/widget-message.component';

const longText =
  'Your order could not be placed, because the market is closed and the price of your share has moved by more than the limit that your company allows. Wait until the market opens again, or place the order with a limit of your own. The rules of your plan say more about it.';

@Component({
  selector: 'tlm-messages-section',
  imports: [
    ButtonComponent,
    MessageComponent,
    NotificationContentComponent,
    PageBannerComponent,
    StaticBannersComponent,
    WidgetMessageComponent,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <tlm-static-banners [messages]="messages()" />
    <tlm-button kind="manager" size="small" (tlmClick)="showAgain()">Show all again</tlm-button>
    <tlm-page-banner
      [message]="{ type: 'ERROR', text: 'Correct the following fields:' }"
      [errors]="['IBAN', 'Account holder']"
      [dismissible]="false"
    />
    <tlm-page-banner [message]="{ type: 'WARNING', text: 'Without a title.' }" [showTitle]="false" />
    <h2 class="group-title">Under a field</h2>
    @for (type of ['ERROR', 'WARNING', 'INFO']; track type) {
      <tlm-widget-message [message]="{ type: $any(type), text: 'This IBAN is one character short.' }" />
    }
    <h2 class="group-title">Message</h2>
    <tlm-message text="Orders that are sent <b>after 17:30</b> wait for the next trading day." />
    <h2 class="group-title">Notice</h2>
    @for (severity of ['ERROR', 'CRITICAL', 'INFORMATION', 'WARNING']; track severity) {
      <tlm-notification-content
        [message]="{
          severity,
          header: 'Maintenance',
          title: 'The platform is closed',
          text: 'It opens again on {0}.',
          parameters: [date],
        }"
      />
    }
  `,
})
export class MessagesSection {
  protected readonly date = new Date(2025, 9, 20);
  protected readonly messages = signal<ServerMessage[]>(sampleMessages());

  protected showAgain(): void {
    this.messages.set(sampleMessages());
  }
}

function sampleMessages(): ServerMessage[] {
  return [
    { type: 'INFO', text: 'Your statement is ready.' },
    { type: MessageSeverity.ERROR, text: longText },
    { type: 'CONFIRMATION', text: 'Your address is saved.' },
    { type: 'SEVERE', text: 'This service is closed.' },
    { type: 'WARNING', text: 'Your password expires in 3 days.' },
  ];
}
