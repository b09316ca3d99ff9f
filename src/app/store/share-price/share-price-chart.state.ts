/*
 * Keeps the price series by vehicle code, together with the vehicle and the range that are
 * selected. The first fetch, the refresh and the retry after a failure all run through loadChart,
 * which turns an answer into drawable series and replaces the vehicle's entry. The range is
 * selected by its index in the list of the selected vehicle, so whatever replaces that list or
 * that vehicle has to set the index too. An entry exists from the first request on, while loading
 * and after a failure, and so also records that the vehicle was asked for.
 */
import { inject, Injectable } from '@angular/core';
import { Action, Selector, State, Store, type StateContext } from '@ngxs/store';
import { catchError, defaultIfEmpty, forkJoin, of, tap, throwError, type Observable } from 'rxjs';
import { handleRequestErrors } from '@app/server/errors/handle-request-errors';
import { latestRequest } from '@app/server/errors/latest-request';
import { requestOvertaken } from '@app/server/errors/silent-failures';
import { WebApiService } from '@app/server/web-api/web-api.service';
import { ReloadComponentReloadFailedComponent } from '@app/interaction/loading/reload-component.actions';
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
  SharePriceChartRefresh,
  SharePriceChartSetChartVehicle,
  SharePriceChartSetTimeRange,
} from './share-price.actions';
import { SharePriceState } from './share-price.state';

export interface SharePriceChartStateModel {
  /**
   * Keyed by vehicle code; a missing key means that the vehicle was not asked for yet.
   */
  vehicleMap: Record<string, VehicleChartData>;
  selectedVehicle: ShareVehicle | null;
  /**
   * Has a meaning only together with the list of the selected vehicle; it is 0 when that list is
   * empty or not there yet.
   */
  selectedTimeRangeIndex: number;
}

type SharePriceChartContext = StateContext<SharePriceChartStateModel>;

/**
 * The base that each new entry is spread from, so isLoading and failed fall back to false unless
 * set again.
 */
const noChart: VehicleChartData = { seriesList: [], defaultSeries: null, isLoading: false, failed: false };

/** The price series of each vehicle, fetched when it is first shown, and what the share price page shows of them. */
@State<SharePriceChartStateModel>({
  name: 'sharePriceChart',
  defaults: { vehicleMap: {}, selectedVehicle: null, selectedTimeRangeIndex: 0 },
})
@Injectable()
export class SharePriceChartState {
  private readonly store = inject(Store);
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
  static getSelectedVehicleChart({
    vehicleMap,
    selectedVehicle,
  }: SharePriceChartStateModel): VehicleChartData | undefined {
    return selectedVehicle ? vehicleMap[selectedVehicle.vehicle] : undefined;
  }

  @Selector()
  static getSelectedTimeRangeIndex(state: SharePriceChartStateModel): number {
    return state.selectedTimeRangeIndex;
  }

  @Selector()
  static getSelectedVehicleChartSeries(state: SharePriceChartStateModel): SharePriceSeries {
    // Falls back to the empty series when no vehicle is selected, its chart is not there, or the
    // list is empty.
    return selectedSeriesList(state)?.[state.selectedTimeRangeIndex] ?? EMPTY_CHART_SERIES;
  }

  @Selector()
  static getVehicleTimeRanges(state: SharePriceChartStateModel): (ChartTimeRange | null)[] | undefined {
    // Keeps the order of seriesList, so a position here is also a valid selectedTimeRangeIndex.
    return selectedSeriesList(state)?.map(({ timeRange }) => timeRange);
  }

  /** A vehicle whose prices are known, under way or have failed is not asked for again. */
  @Action(SharePriceChartFetchSharePriceChart)
  fetchSharePriceChart(
    context: SharePriceChartContext,
    { vehicle }: SharePriceChartFetchSharePriceChart,
  ): Observable<unknown> | void {
    return context.getState().vehicleMap[vehicle.vehicle] ? undefined : this.loadFirstChart(context, vehicle);
  }

  /** A chart stays on screen until the new one is there, and when none comes. */
  @Action(SharePriceChartRefresh)
  refreshCharts(context: SharePriceChartContext): Observable<unknown> {
    const { vehicleMap } = context.getState();
    // Charts that failed or are still loading have an entry as well and are fetched again.
    const known = this.store.selectSnapshot(SharePriceState.getVehicles)?.filter(({ vehicle }) => vehicleMap[vehicle]);
    // Caught per vehicle, because one error would make forkJoin fail and drop the other requests.
    const refreshes = (known ?? []).map((vehicle) =>
      this.loadChart(context, vehicle).pipe(catchError(() => of(undefined))),
    );
    // With nothing to refresh, forkJoin completes without a value; the default gives the
    // subscriber one all the same.
    return forkJoin(refreshes).pipe(defaultIfEmpty([]));
  }

  /** The one that the participant looks at; the card of any other leads to its own. */
  @Action(ReloadComponentReloadFailedComponent)
  reloadFailedChart(context: SharePriceChartContext): Observable<unknown> | void {
    const { vehicleMap, selectedVehicle } = context.getState();
    return selectedVehicle && vehicleMap[selectedVehicle.vehicle]?.failed
      ? this.loadFirstChart(context, selectedVehicle)
      : undefined;
  }

  @Action(SharePriceChartSetChartVehicle)
  setChartVehicle(context: SharePriceChartContext, { vehicle }: SharePriceChartSetChartVehicle): void {
    // For a vehicle without a chart the index becomes 0; loadChart sets the right one when the
    // answer arrives.
    const seriesList = context.getState().vehicleMap[vehicle.vehicle]?.seriesList ?? [];
    context.patchState({ selectedVehicle: vehicle, selectedTimeRangeIndex: getDefaultSeriesIndex(seriesList) });
  }

  @Action(SharePriceChartSetTimeRange)
  setChartTimeRange(context: SharePriceChartContext, { value }: SharePriceChartSetTimeRange): void {
    const seriesList = selectedSeriesList(context.getState()) ?? [];
    const index = seriesList.findIndex(({ timeRange }) => timeRange?.identifier === value);
    // An identifier that is not in the list gives -1 and leaves the choice as it was.
    if (index >= 0) {
      context.patchState({ selectedTimeRangeIndex: index });
    }
  }

  private loadFirstChart(context: SharePriceChartContext, vehicle: ShareVehicle): Observable<unknown> {
    // Entered before the request, so that a second fetch in the meantime is turned away. A refresh
    // skips this step, which would blank the chart on screen.
    setChart(context, vehicle.vehicle, { ...noChart, isLoading: true });
    return this.loadChart(context, vehicle);
  }

  private loadChart(context: SharePriceChartContext, vehicle: ShareVehicle): Observable<unknown> {
    const code = vehicle.vehicle;
    return this.webApi.post<SharePriceChartAnswer>('sharePrice', 'get', vehicle).pipe(
      handleRequestErrors(context, { displayAlert: false, isCurrent: latestRequest(this, code) }),
      tap((answer) => {
        const seriesList = toSeriesList(answer);
        const index = getDefaultSeriesIndex(seriesList);
        // Read before setChart below, since the selected index still refers to the old list.
        const state = context.getState();
        // Another vehicle's range on screen must not change with this answer.
        if (!state.selectedVehicle || state.selectedVehicle.vehicle === code) {
          // The choice is carried over by identifier, as the position may differ. With 1M chosen
          // at index 1 of 1Y, 1M and a new list of 1M, 1Y, the index becomes 0. If the range is
          // gone, the default is taken.
          const chosen = selectedSeriesList(state)?.[state.selectedTimeRangeIndex]?.timeRange?.identifier;
          const chosenIndex = seriesList.findIndex(({ timeRange }) => timeRange?.identifier === chosen);
          context.patchState({ selectedTimeRangeIndex: chosenIndex < 0 ? index : chosenIndex });
        }
        // An answer without any curve gives the empty series as default, whereas null stands for
        // no answer so far.
        setChart(context, code, { ...noChart, seriesList, defaultSeries: seriesList[index] ?? EMPTY_CHART_SERIES });
      }),
      catchError((error) => {
        // An overtaken request leaves the entry to the newer one, and a chart that already has
        // series is kept. Only an entry with nothing to show is marked as failed.
        if (error !== requestOvertaken && !context.getState().vehicleMap[code]?.seriesList.length) {
          setChart(context, code, { ...noChart, failed: true });
        }
        // Passed on so that the dispatcher learns of it; refreshCharts catches it for itself.
        return throwError(() => error);
      }),
    );
  }
}

function selectedSeriesList(state: SharePriceChartStateModel) {
  return SharePriceChartState.getSelectedVehicleChart(state)?.seriesList;
}

function setChart(context: SharePriceChartContext, code: string, chart: VehicleChartData): void {
  // Reads the map at the moment of writing, so that answers arriving one after the other keep each
  // other's entries.
  context.patchState({ vehicleMap: { ...context.getState().vehicleMap, [code]: chart } });
}

function getDefaultSeriesIndex(seriesList: readonly SharePriceSeries[]): number {
  // Turns the -1 of a list without a default, or of an empty one, into 0. Of several defaults the
  // first counts.
  return Math.max(
    0,
    seriesList.findIndex(({ timeRange }) => timeRange?.defaultTimeRange),
  );
}

/** A range with a single price has no curve and is left out. */
function toSeriesList({ vehicle, series }: SharePriceChartAnswer): SharePriceSeries[] {
  // The filter runs on the converted points, so a range of four entries of which three lack a
  // price or a time is left out too.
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
  // The check is on the type, so a price of 0 is kept as a point, while null and undefined are
  // dropped.
  return prices.flatMap(({ item1: date, item2: price }) =>
    date && typeof price?.amount === 'number' ? [{ x: date.getTime(), y: price.amount }] : [],
  );
}
