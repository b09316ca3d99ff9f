import { inject, Injectable } from '@angular/core';
import { Store } from '@ngxs/store';
import { combineLatest } from 'rxjs';
import { SharePriceChartState } from '@app/store/share-price/share-price-chart.state';
import { SharePriceChartSetTimeRange } from '@app/store/share-price/share-price.actions';

@Injectable({ providedIn: 'root' })
export class SharePriceDetailsFacade {
  private readonly store = inject(Store);

  readonly viewState$ = combineLatest({
    chartVehicle: this.store.select(SharePriceChartState.getSelectedVehicle),
    timeRanges: this.store.select(SharePriceChartState.getVehicleTimeRanges),
    selectedTimeRangeIndex: this.store.select(SharePriceChartState.getSelectedTimeRangeIndex),
    selectedChartSeries: this.store.select(SharePriceChartState.getSelectedVehicleChartSeries),
  });

  setTimeRange(identifier: string): void {
    this.store.dispatch(new SharePriceChartSetTimeRange(identifier));
  }
}
