import { ChangeDetectionStrategy, Component, computed, input, output } from '@angular/core';
import { calculateAppreciation } from '@app/store/share-price/appreciation';
import type { SharePriceSeries, ShareVehicle } from '@app/store/share-price/share-price';
import { WidgetCardButtonArea, WidgetCardComponent } from '../page/cards/widget-card.component';
import { LoadingFailedComponent } from '../page/templates/loading-failed.component';
import { SharePriceChartComponent } from './share-price-chart.component';
import { SharePriceComponent } from './share-price.component';

/** The card of one share: its name and price, and a small chart when it is given one. */
@Component({
  selector: 'tlm-share-price-widget',
  imports: [LoadingFailedComponent, SharePriceChartComponent, SharePriceComponent, WidgetCardComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <tlm-widget-card class="maximize-body-height" [buttonArea]="buttonArea()" (tlmClick)="tlmClick.emit()">
      <div header>
        @if (vehicle(); as vehicle) {
          <h3 class="T5">{{ vehicle.vehicleDescription }}</h3>
        } @else if (!loadingFailed()) {
          <div class="skeleton name-bar"></div>
        }
      </div>
      <div class="content" [class.with-chart]="chartSeries()">
        @if (loadingFailed()) {
          <tlm-loading-failed />
        } @else {
          <tlm-share-price
            [price]="vehicle()?.currentPrice"
            [appreciation]="appreciation()"
            [stockMarket]="vehicle()?.stockMarket"
            [loading]="!vehicle()"
          />
          @if (chartSeries(); as series) {
            <tlm-share-price-chart [series]="series" [loading]="chartSeriesLoading()" />
            <div class="range P3">
              @if (series.timeRange; as range) {
                {{ range.amount }} {{ range.unit?.name }}
              }
            </div>
          }
        }
      </div>
    </tlm-widget-card>
  `,
  styles: `
    :host {
      display: block;
      height: 100%;
      --card-header-padding: 16px 20px 8px;
      --card-body-padding: 0;
      --card-body-start: 0;
    }
    h3 {
      overflow: hidden;
      text-overflow: ellipsis;
      white-space: var(--label-lines, nowrap);
    }
    .name-bar {
      width: 50%;
      height: 16px;
      margin-block: 4px;
    }
    .content {
      position: relative;
      min-height: 88px;
      padding-block-end: 16px;
    }
    .with-chart {
      min-height: 204px;
      padding: 0;
    }
    tlm-share-price,
    .range {
      padding-inline: 20px;
    }
    tlm-share-price-chart {
      height: 84px;
      margin-block-start: 12px;
      pointer-events: none;
    }
    .range {
      min-height: 1rem;
      padding-block: 8px 12px;
    }
  `,
})
export class SharePriceWidgetComponent {
  readonly vehicle = input<ShareVehicle | null>();
  /** An empty record stands for prices that are not there yet; without any the card has no chart. */
  readonly chartSeries = input<Partial<SharePriceSeries> | null>();
  readonly chartSeriesLoading = input(false);
  readonly loadingFailed = input(false);
  readonly tlmClick = output<void>();

  protected readonly buttonArea = computed(() =>
    this.vehicle() && this.chartSeries() && !this.chartSeriesLoading()
      ? WidgetCardButtonArea.FULL
      : WidgetCardButtonArea.NONE,
  );
  protected readonly appreciation = computed(() => {
    const vehicle = this.vehicle();
    return calculateAppreciation(this.chartSeries(), vehicle?.currentPrice, !!vehicle?.stockMarket?.open);
  });
}
