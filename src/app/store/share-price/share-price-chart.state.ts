import { inject, Injectable } from '@angular/core';
import { Action, Selector, State, type StateContext } from '@ngxs/store';
import { catchError, tap, throwError, type Observable } from 'rxjs';
import { handleRequestErrors } from '@app/server/errors/handle-request-errors';
import { WebApiService } from '@app/server/web-api/web-api.service';
import {
  EMPTY_CHART_SERIES,
  type ChartPoint,
  type ChartTimeRange,
  type SharePriceChartAnswer,
  type SharePriceChartPoint,
  type SharePriceSeries,
  type ShareVehicle,
  type VehicleChartData,
} from './share-price';
import {
  SharePriceChartFetchSharePriceChart,
  SharePriceChartSetChartVehicle,
  SharePriceChartSetTimeRange,
} from './share-price.actions';

export interface SharePriceChartStateModel {
  vehicleMap: Record<string, VehicleChartData>;
  selectedVehicle: ShareVehicle | null;
  selectedTimeRangeIndex: number;
}

type SharePriceChartContext = StateContext<SharePriceChartStateModel>;

const noChart: VehicleChartData = { seriesList: [], defaultSeries: null, isLoading: false, failed: false };

/** The price series of each vehicle, fetched once in a run, and what the share price page shows of them. */
@State<SharePriceChartStateModel>({
  name: 'sharePriceChart',
  defaults: { vehicleMap: {}, selectedVehicle: null, selectedTimeRangeIndex: 0 },
})
@Injectable()
export class SharePriceChartState {
  private readonly webApi = inject(WebApiService);

  @Selector()
  static getVehicleChartData({
    vehicleMap,
  }: SharePriceChartStateModel): (vehicle: string) => VehicleChartData | undefined {
    return (vehicle) => vehicleMap[vehicle];
  }

  @Selector()
  static getSelectedVehicle(state: SharePriceChartStateModel): ShareVehicle | null {
    return state.selectedVehicle;
  }

  @Selector()
  static getSelectedTimeRangeIndex(state: SharePriceChartStateModel): number {
    return state.selectedTimeRangeIndex;
  }

  @Selector()
  static getSelectedVehicleChartSeries(state: SharePriceChartStateModel): SharePriceSeries {
    return selectedSeriesList(state)?.[state.selectedTimeRangeIndex] ?? EMPTY_CHART_SERIES;
  }

  @Selector()
  static getVehicleTimeRanges(state: SharePriceChartStateModel): (ChartTimeRange | null)[] | undefined {
    return selectedSeriesList(state)?.map(({ timeRange }) => timeRange);
  }

  /** A vehicle whose prices are known, under way or have failed is not asked for again. */
  @Action(SharePriceChartFetchSharePriceChart)
  fetchSharePriceChart(
    context: SharePriceChartContext,
    { vehicle }: SharePriceChartFetchSharePriceChart,
  ): Observable<unknown> | void {
    const code = vehicle.vehicle;
    if (context.getState().vehicleMap[code]) {
      return;
    }
    setChart(context, code, { ...noChart, isLoading: true });
    return this.webApi.post<SharePriceChartAnswer>('sharePrice', 'get', vehicle).pipe(
      handleRequestErrors(context, { displayAlert: false }),
      tap((answer) => {
        const seriesList = toSeriesList(answer);
        const index = getDefaultSeriesIndex(seriesList);
        const { selectedVehicle } = context.getState();
        // Another vehicle's range on screen must not change with this answer.
        if (!selectedVehicle || selectedVehicle.vehicle === code) {
          context.patchState({ selectedTimeRangeIndex: index });
        }
        setChart(context, code, { ...noChart, seriesList, defaultSeries: seriesList[index] ?? EMPTY_CHART_SERIES });
      }),
      catchError((error) => {
        setChart(context, code, { ...noChart, failed: true });
        return throwError(() => error);
      }),
    );
  }

  @Action(SharePriceChartSetChartVehicle)
  setChartVehicle(context: SharePriceChartContext, { vehicle }: SharePriceChartSetChartVehicle): void {
    const seriesList = context.getState().vehicleMap[vehicle.vehicle]?.seriesList ?? [];
    context.patchState({ selectedVehicle: vehicle, selectedTimeRangeIndex: getDefaultSeriesIndex(seriesList) });
  }

  @Action(SharePriceChartSetTimeRange)
  setChartTimeRange(context: SharePriceChartContext, { value }: SharePriceChartSetTimeRange): void {
    const seriesList = selectedSeriesList(context.getState()) ?? [];
    const index = seriesList.findIndex(({ timeRange }) => timeRange?.identifier === value);
    if (index >= 0) {
      context.patchState({ selectedTimeRangeIndex: index });
    }
  }
}

function selectedSeriesList({ vehicleMap, selectedVehicle }: SharePriceChartStateModel) {
  return selectedVehicle ? vehicleMap[selectedVehicle.vehicle]?.seriesList : undefined;
}

function setChart(context: SharePriceChartContext, code: string, chart: VehicleChartData): void {
  context.patchState({ vehicleMap: { ...context.getState().vehicleMap, [code]: chart } });
}

function getDefaultSeriesIndex(seriesList: readonly SharePriceSeries[]): number {
  return Math.max(
    0,
    seriesList.findIndex(({ timeRange }) => timeRange?.defaultTimeRange),
  );
}

/** A range with a single price has no curve and is left out. */
function toSeriesList({ vehicle, series }: SharePriceChartAnswer): SharePriceSeries[] {
  return series
    .map(({ item1, item2, basePrice }) => ({
      timeRange: item1,
      dataPoints: toDataPoints(item2 ?? []),
      basePrice: basePrice && { ...basePrice, description: 'sharePrice.label.PreviousClose' },
      minX: vehicle?.stockMarket?.openingTime?.getTime(),
      maxX: vehicle?.stockMarket?.closingTime?.getTime(),
    }))
    .filter(({ dataPoints }) => dataPoints.length > 1);
}

/** A time without a price is a gap; drawn, it would be a fall to zero. */
function toDataPoints(prices: readonly SharePriceChartPoint[]): ChartPoint[] {
  return prices.flatMap(({ item1: date, item2: price }) =>
    date && typeof price?.amount === 'number' ? [{ x: date.getTime(), y: price.amount }] : [],
  );
}
