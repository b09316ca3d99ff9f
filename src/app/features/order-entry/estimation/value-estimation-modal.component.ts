/*
 * Shows the current estimation from the store in a modal page: messages, quantities taken, gross
 * value, costs, net value, cash proceeds and disclaimer. A selector narrows the order details to
 * what the page needs, the facade exposes it as a stream, and the component turns that into a
 * signal which the template reads. The gross and net rows stay in place while the summary is
 * missing, whereas the quantities, proceeds and disclaimer appear only when there is something to
 * show.
 */
import { ChangeDetectionStrategy, Component, inject, Injectable } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { TranslatePipe } from '@ngx-translate/core';
import { createSelector, Store } from '@ngxs/store';
import type { OrderEntrySummary } from '@app/store/order-entry/order-entry.types';
import { OrderQuantitySelectors } from '@app/store/order-entry/order-quantity.selectors';
import { ModalPageComponent } from '@app/shared/modal/modal-page.component';
import { AmountComponent } from '@app/shared/page/amount/amount.component';
import { WidgetCardComponent } from '@app/shared/page/cards/widget-card.component';
import { MessageComponent } from '@app/shared/page/messages/message.component';
import { StaticBannersComponent } from '@app/shared/page/messages/static-banners.component';
import { EstimationDebitsComponent } from './estimation-debits.component';
import { InstrumentToExerciseComponent } from './instrument-to-exercise.component';

/**
 * The result is an object even while there are no details, so the template can read its fields
 * without a guard on the view itself. In that case estimationSummary and tradingDisclaimer are
 * undefined, and the optional chaining in the template deals with that.
 */
const getViewState = createSelector(
  [OrderQuantitySelectors.getAllValueEstimationMessages, OrderQuantitySelectors.getDetails],
  (allValueEstimationMessages, details) => ({
    allValueEstimationMessages,
    estimationSummary: details?.summary,
    tradingDisclaimer: details?.group?.tradingDisclaimer,
  }),
);

@Injectable({ providedIn: 'root' })
export class ValueEstimationFacade {
  /**
   * The facade keeps no copy of the estimation; a change in either source selector reaches an open
   * modal through this stream.
   */
  readonly viewState$ = inject(Store).select(getViewState);
}

/** The newest estimation of an order as a whole. */
@Component({
  selector: 'app-value-estimation-modal',
  imports: [
    AmountComponent,
    EstimationDebitsComponent,
    InstrumentToExerciseComponent,
    MessageComponent,
    ModalPageComponent,
    StaticBannersComponent,
    TranslatePipe,
    WidgetCardComponent,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <tlm-modal-page title="orderEntry.label.ValueEstimation">
      @let view = viewState();
      @let summary = view.estimationSummary;
      <tlm-static-banners [messages]="view.allValueEstimationMessages" />
      <div class="cards">
        @if (summary?.vehicleQuantities?.length) {
          <tlm-instrument-to-exercise [vehicleQuantities]="summary?.vehicleQuantities" />
        }
        <tlm-widget-card>
          <p header class="parent">
            <span>{{ 'orderEntry.label.GrossValue' | translate }}</span>
            <span [tlmAmount]="summary?.grossValue"></span>
          </p>
          <tlm-estimation-debits [totalCosts]="summary?.totalCosts" [costsBreakdown]="summary?.costs" />
          <p footer class="parent sum">
            <span>{{ 'orderEntry.label.NetValue' | translate }}</span>
            <span [class.negative]="isNegative(summary?.netValue?.amount)" [tlmAmount]="summary?.netValue"></span>
          </p>
        </tlm-widget-card>
        @if (summary?.splitCashProceeds || summary?.cashProceeds) {
          <tlm-widget-card class="proceeds">
            <p header class="parent">
              <span>{{ 'orderEntry.label.CashProceeds' | translate }}</span>
              <span [tlmAmount]="proceedsOf(summary)"></span>
            </p>
          </tlm-widget-card>
        }
        @if (view.tradingDisclaimer; as disclaimer) {
          <tlm-message [text]="disclaimer.text" />
        }
      </div>
    </tlm-modal-page>
  `,
  styleUrl: './estimation-rows.css',
  styles: `
    .cards {
      display: grid;
      grid-template-columns: minmax(0, 1fr);
      gap: 12px;
      padding-block: 4px 24px;
    }
    .proceeds {
      --card-header-padding: 16px 20px;
    }
    .sum {
      font-size: 1rem;
      line-height: 1.5rem;
    }
  `,
})
export class ValueEstimationModalComponent {
  /**
   * requireSync makes toSignal throw if no value is there on subscription. A store selection emits
   * its current value at once, so the signal never starts as undefined and the template needs no
   * loading case.
   */
  protected readonly viewState = toSignal(inject(ValueEstimationFacade).viewState$, { requireSync: true });

  /**
   * Takes a missing amount as well, because the net value row is rendered before there is a
   * summary.
   */
  protected isNegative(amount: number | null | undefined): boolean {
    // A missing amount counts as 0 and so is not negative: -0.01 gives true, while 0, null and
    // undefined give false.
    return (amount ?? 0) < 0;
  }

  /** Proceeds that come in parts are shown by their first one. */
  protected proceedsOf(summary: OrderEntrySummary | null | undefined): unknown {
    // The empty object keeps the destructuring from throwing when the summary is null or
    // undefined; both names are then undefined, and so is the result.
    const { splitCashProceeds, cashProceeds } = summary ?? {};
    // The presence of splitCashProceeds decides, not its content. Details with the values 300 and
    // 200 give 300, and empty details give undefined without falling back to cashProceeds.
    return splitCashProceeds ? splitCashProceeds.details?.[0]?.value : cashProceeds;
  }
}
