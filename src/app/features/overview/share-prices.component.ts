import { ChangeDetectionStrategy, Component, input, output } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import type { ShareVehicle } from '@app/store/share-price/share-price';
import type { SharePriceChartState } from '@app/store/share-price/share-price-chart.state';
import { RoundButtonComponent } from '@app/shared/page/button/round-button.component';
import { SliderWrapperComponent } from '@app/shared/page/slider/slider-wrapper.component';
import { SharePriceWidgetComponent } from '@app/shared/share-price/share-price-widget.component';

/** The prices that the participant follows, one card each; a card asks for its chart when it comes into view. */
@Component({
  selector: 'tlm-share-prices',
  imports: [RoundButtonComponent, SharePriceWidgetComponent, SliderWrapperComponent, TranslatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <div class="section-title">
      <h2>{{ 'sharePrice.title.SharePrice' | translate }}</h2>
      @if (canChoose()) {
        <tlm-round-button
          icon="options-outline"
          label="sharePrice.title.ManageSharePrices"
          (click)="tlmChoose.emit()"
        />
      }
    </div>
    @if (vehicles(); as vehicles) {
      <tlm-slider-wrapper
        [content]="sharePrice"
        [entities]="vehicles"
        [peekRate]="1.01"
        [spaceBetween]="8"
        (tlmSlideIndexChange)="show(vehicles[$event])"
        (tlmSliderUpdate)="show(vehicles[$event])"
      />
      <ng-template #sharePrice let-vehicle="entity">
        @let chart = chartData()(vehicle.vehicle);
        <tlm-share-price-widget
          [vehicle]="vehicle"
          [chartSeries]="chart?.defaultSeries ?? {}"
          [chartSeriesLoading]="!!chart?.isLoading"
          (tlmClick)="tlmOpen.emit(vehicle)"
        />
      </ng-template>
    } @else {
      <tlm-share-price-widget [chartSeries]="{}" [chartSeriesLoading]="!failed()" [loadingFailed]="failed()" />
    }
  `,
})
export class SharePricesComponent {
  /** None while they are on their way. */
  readonly vehicles = input<readonly ShareVehicle[] | null>();
  readonly failed = input(false);
  readonly canChoose = input(false);
  readonly chartData = input.required<ReturnType<typeof SharePriceChartState.getVehicleChartData>>();
  readonly tlmShow = output<ShareVehicle>();
  readonly tlmOpen = output<ShareVehicle>();
  readonly tlmChoose = output<void>();

  protected show(vehicle: ShareVehicle | undefined): void {
    if (vehicle) {
      this.tlmShow.emit(vehicle);
    }
  }
}
