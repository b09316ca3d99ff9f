import { inject, Injectable } from '@angular/core';
import { createModelSelector, createSelector, Store } from '@ngxs/store';
import { SharePriceChartState } from '@app/store/share-price/share-price-chart.state';
import { SharePriceChartSetTimeRange } from '@app/store/share-price/share-price.actions';
import { SharePriceState } from '@app/store/share-price/share-price.state';

/** The chosen share as it is now: its price may have come anew since. */
const getChartVehicle = createSelector(
  [SharePriceChartState.getSelectedVehicle, SharePriceState.getVehicles],
  (chosen, vehicles) => vehicles?.find(({ vehicle }) => vehicle === chosen?.vehicle) ?? chosen,
);

const getViewState = createModelSelector({
  chartVehicle: getChartVehicle,
  chart: SharePriceChartState.getSelectedVehicleChart,
  timeRanges: SharePriceChartState.getVehicleTimeRanges,
  selectedTimeRangeIndex: SharePriceChartState.getSelectedTimeRangeIndex,
  selectedChartSeries: SharePriceChartState.getSelectedVehicleChartSeries,
});

@Injectable({ providedIn: 'root' })
export class SharePriceDetailsFacade {
  private readonly store = inject(Store);

  readonly viewState$ = this.store.select(getViewState);

  setTimeRange(identifier: string): void {
    this.store.dispatch(new SharePriceChartSetTimeRange(identifier));
  }
}
