import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import type { DeliverySection } from '@app/store/order-entry/delivery-sections';
import { InnerHTMLDirective } from '@app/shared/page/html/inner-html.directive';
import { MessageComponent } from '@app/shared/page/messages/message.component';

/** Where the shares and the money of an order go. */
@Component({
  selector: 'tlm-order-entry-summary-delivery',
  imports: [InnerHTMLDirective, MessageComponent, TranslatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @for (section of selectedAccounts(); track $index) {
      <h2 class="section-title">{{ section.entityName | translate }}</h2>
      <ul class="card">
        @for (entry of section.entries; track $index) {
          <li>
            @if (entry.title; as title) {
              <p class="T5" [tlmInnerHTML]="title | translate"></p>
            }
            @if (entry.text; as text) {
              <p class="P2" [tlmInnerHTML]="text | translate"></p>
            }
            @if (entry.message; as message) {
              <tlm-message textClass="P2" [text]="message" />
            }
          </li>
        }
      </ul>
    }
  `,
  styles: `
    :host {
      display: block;
    }
    .card {
      padding: 0 20px;
    }
    li {
      padding-block: 16px;
      overflow-wrap: break-word;
    }
    li + li {
      border-block-start: 0.5px solid rgba(18, 38, 58, 0.16);
    }
    tlm-message {
      margin-block-start: 8px;
    }
  `,
})
export class OrderEntrySummaryDeliveryComponent {
  readonly selectedAccounts = input<readonly DeliverySection[] | null>();
}
