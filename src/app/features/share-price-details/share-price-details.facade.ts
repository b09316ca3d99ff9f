import { inject, Injectable } from '@angular/core';
import { createSelector, Store } from '@ngxs/store';
import { combineLatest } from 'rxjs';
import { SharePriceChartState } from '@app/store/share-price/share-price-chart.state';
import { SharePriceChartSetTimeRange } from '@app/store/share-price/share-price.actions';
import { SharePriceState } from '@app/store/share-price/share-price.state';

/** The chosen share as it is now: its price may have come anew since. */
const getChartVehicle = createSelector(
  [SharePriceChartState.getSelectedVehicle, SharePriceState.getVehicles],
  (chosen, vehicles) => vehicles?.find(({ vehicle }) => vehicle === chosen?.vehicle) ?? chosen,
);

@Injectable({ providedIn: 'root' })
export class SharePriceDetailsFacade {
  private readonly store = inject(Store);

  readonly viewState$ = combineLatest({
    chartVehicle: this.store.select(getChartVehicle),
    timeRanges: this.store.select(SharePriceChartState.getVehicleTimeRanges),
    selectedTimeRangeIndex: this.store.select(SharePriceChartState.getSelectedTimeRangeIndex),
    selectedChartSeries: this.store.select(SharePriceChartState.getSelectedVehicleChartSeries),
  });

  setTimeRange(identifier: string): void {
    this.store.dispatch(new SharePriceChartSetTimeRange(identifier));
  }
}
