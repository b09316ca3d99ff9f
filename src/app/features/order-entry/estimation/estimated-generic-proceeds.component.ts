import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import { WidgetCardComponent } from '@app/shared/page/cards/widget-card.component';
import { FormattedPipe } from '@app/shared/page/pipes/formatted.pipe';
import type { OrderProceeds } from '@app/store/order-entry/order-entry.types';

/** The cash that an order brings, with its parts. */
@Component({
  selector: 'tlm-estimated-generic-proceeds',
  imports: [FormattedPipe, WidgetCardComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <tlm-widget-card>
      <div header>
        <p class="parent">
          <span>{{ estimatedProceeds()?.name }}</span>
          @if ((estimatedProceeds()?.amount ?? null) !== null) {
            <span class="amount">{{ estimatedProceeds() | formatted }}</span>
          }
        </p>
        @for (detail of estimatedProceeds()?.details; track $index) {
          <p class="child">
            <span>{{ detail.name }}</span>
            <span class="amount">{{ detail.value | formatted }}</span>
          </p>
        }
      </div>
    </tlm-widget-card>
  `,
  styleUrl: './estimation-rows.css',
  styles: `
    tlm-widget-card {
      --card-header-padding: 16px 20px;
    }
  `,
})
export class EstimatedGenericProceedsComponent {
  readonly estimatedProceeds = input<OrderProceeds | null>();
}
