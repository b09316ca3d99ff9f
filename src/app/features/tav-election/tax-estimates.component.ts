/*
 * Shows the estimated taxes of an election in a modal page, followed by the figures they are based
 * on. The estimates come from the store through a selector and a facade, and reach the template as
 * one signal. Without estimates the page keeps its title and stays otherwise empty. Each tax gets
 * a card of its own, and the disclaimer and the date of the market price appear only if they are
 * there.
 */
import { ChangeDetectionStrategy, Component, inject, Injectable } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { TranslatePipe } from '@ngx-translate/core';
import { createModelSelector, Store } from '@ngxs/store';
import { TavElectionEstimatesState } from '@app/store/tav-election/tav-election-estimates.state';
import { ModalPageComponent } from '@app/shared/modal/modal-page.component';
import { AmountComponent } from '@app/shared/page/amount/amount.component';
import { WidgetCardComponent } from '@app/shared/page/cards/widget-card.component';
import { MessageComponent } from '@app/shared/page/messages/message.component';
import { FormattedPipe } from '@app/shared/page/pipes/formatted.pipe';
import { MarketPriceComponent } from '@app/shared/share-price/market-price.component';

/**
 * Wraps the estimates in an object with the single key `estimates`, so the view state is an object
 * even while the estimates themselves are missing; the template can therefore read
 * `viewState().estimates` without a check of its own.
 */
const getViewState = createModelSelector({ estimates: TavElectionEstimatesState.getEstimates });

@Injectable({ providedIn: 'root' })
export class TaxEstimatesFacade {
  /**
   * Stays subscribed to nothing by itself: the component's toSignal subscribes and ends the
   * subscription when the component is destroyed, though this facade lives as long as the app.
   */
  readonly viewState$ = inject(Store).select(getViewState);
}

/** What the server expects the taxes to come to, and what it has reckoned with. */
@Component({
  selector: 'tlm-tax-estimates',
  imports: [
    AmountComponent,
    FormattedPipe,
    MarketPriceComponent,
    MessageComponent,
    ModalPageComponent,
    TranslatePipe,
    WidgetCardComponent,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <tlm-modal-page title="tavElections.title.TaxEstimation">
      @if (viewState().estimates; as estimates) {
        @for (tax of estimates.taxes; track $index) {
          <tlm-widget-card>
            @for (detail of tax.details?.length ? tax.details : [tax]; track $index) {
              <p class="line">
                <span>{{ detail.name ?? '' | translate }}</span>
                <span [tlmAmount]="detail"></span>
              </p>
            }
            @if ((tax.details?.length ?? 0) > 1) {
              <p footer class="line total">
                <span>{{ 'tavElections.label.TotalTax' | translate }}</span>
                <span [tlmAmount]="tax"></span>
              </p>
            }
          </tlm-widget-card>
        }
        <h2 class="section-title">{{ 'tavElections.label.BasedOn' | translate }}</h2>
        <div class="card basis">
          <p class="line">
            <span>{{ 'tavElections.label.EstimatedGrossValue' | translate }}</span>
            <span [tlmAmount]="estimates.grossValue"></span>
          </p>
          <div class="line">
            <span>{{ 'tavElections.label.CurrentMarketPrice' | translate }}</span>
            <tlm-market-price [marketPrice]="estimates.indicativeMarketPrice" />
          </div>
        </div>
        @if (estimates.disclaimer; as disclaimer) {
          <tlm-message [text]="disclaimer" />
        }
        @if (estimates.indicativeMarketPrice?.date; as date) {
          <p class="P3 date">{{ 'tavElections.title.EstimatedDate' | translate: { args: [date | formatted] } }}</p>
        }
      }
    </tlm-modal-page>
  `,
  styles: `
    tlm-widget-card {
      display: block;
      margin-block-end: 12px;
    }
    .line {
      padding-block: 4px;
    }
    .total {
      --line-label: inherit;
      font-size: 1rem;
      line-height: 1.5rem;
      font-weight: 600;
    }
    .basis {
      padding: 12px 20px;
    }
    .line:has(tlm-market-price) {
      align-items: center;
    }
    tlm-message {
      margin-block-start: 20px;
    }
    .date {
      margin-block: 20px;
      text-align: center;
    }
  `,
})
export class TaxEstimatesComponent {
  /**
   * requireSync makes toSignal throw unless a value arrives at once on subscribing, which a store
   * selection delivers; in return the signal is never undefined. In the template a tax without
   * details stands in for its own only line, and the total follows from two details on: none gives
   * one line, one gives one line, three give three lines and a total.
   */
  protected readonly viewState = toSignal(inject(TaxEstimatesFacade).viewState$, { requireSync: true });
}
