/*
 * Tests the chart state through a real store with a mocked web API, and the price change
 * calculation by direct calls. The chart tests queue answers, dispatch actions and read the
 * outcome through selectors, so answers must be queued in the order in which the requests go out.
 * Answers made with of() arrive during the dispatch itself, which lets the tests check at once; a
 * Subject holds an answer back where lateness matters.
 */
import { TestBed } from '@angular/core/testing';
import { provideStore, Store } from '@ngxs/store';
import { of, Subject, throwError } from 'rxjs';
import { WebApiService } from '@app/server/web-api/web-api.service';
import { calculateAppreciation } from './appreciation';
import { EMPTY_CHART_SERIES, type SharePriceSeries, type ShareVehicle } from './share-price';
import { SharePriceChartState } from './share-price-chart.state';
import {
  SharePriceChartFetchSharePriceChart,
  SharePriceChartRefresh,
  SharePriceChartSetChartVehicle,
  SharePriceChartSetTimeRange,
  SharePriceFetchAvailableSharePriceVehicles,
} from './share-price.actions';
import { SharePriceState } from './share-price.state';

/**
 * Builds one series as the server sends it, with times counted in milliseconds from 0 and prices
 * from 10: range('1M', 2) has 10 at time 0 and 11 at time 1.
 */
const range = (identifier: string, prices: number, defaultTimeRange = false) => ({
  item1: { amount: 1, identifier, defaultTimeRange },
  item2: Array.from({ length: prices }, (_, index) => ({ item1: new Date(index), item2: { amount: 10 + index } })),
  basePrice: { amount: 9 },
});
const [one, other]: ShareVehicle[] = [{ vehicle: 'A' }, { vehicle: 'B' }];

describe('the price charts', () => {
  const webApi = { get: vi.fn(), post: vi.fn() };
  let store: Store;

  beforeEach(() => {
    TestBed.configureTestingModule({
      providers: [{ provide: WebApiService, useValue: webApi }, provideStore([SharePriceChartState, SharePriceState])],
    });
    // The mock is shared by the tests; the reset drops its counted calls and queued answers, so
    // call counts start at zero.
    webApi.post.mockReset();
    store = TestBed.inject(Store);
  });

  // Only for a vehicle without a chart. For a known one no request goes out, and the queued answer
  // would be left for the next request.
  const fetch = (vehicle: ShareVehicle, ...series: unknown[]) => {
    webApi.post.mockReturnValueOnce(of({ vehicle, series }));
    store.dispatch(new SharePriceChartFetchSharePriceChart(vehicle));
  };
  const shownRange = () =>
    store.selectSnapshot(SharePriceChartState.getSelectedVehicleChartSeries).timeRange?.identifier;

  it('have every range with a curve and open at the default one', () => {
    // 1D is marked as default but has one price, so it drops out. Of the two defaults left, 1Y
    // comes before 5Y and wins.
    fetch(one, range('1D', 1, true), range('1M', 2), range('1Y', 30, true), range('5Y', 3, true));
    store.dispatch(new SharePriceChartSetChartVehicle(one));
    expect(store.selectSnapshot(SharePriceChartState.getVehicleTimeRanges)?.map((shown) => shown?.identifier)).toEqual([
      '1M',
      '1Y',
      '5Y',
    ]);
    expect(shownRange()).toBe('1Y');
    store.dispatch(new SharePriceChartSetTimeRange('1M'));
    // An unknown range is ignored, so 1M stays chosen.
    store.dispatch(new SharePriceChartSetTimeRange('10Y'));
    expect(shownRange()).toBe('1M');
    // This vehicle has no chart yet; toBe checks that the shared empty series itself is returned.
    store.dispatch(new SharePriceChartSetChartVehicle(other));
    expect(store.selectSnapshot(SharePriceChartState.getSelectedVehicleChartSeries)).toBe(EMPTY_CHART_SERIES);
  });

  it('are asked for once, even after a failure', () => {
    const answer = new Subject();
    webApi.post.mockReturnValueOnce(answer);
    // The first action enters the vehicle as loading before its request, so the second finds it
    // and sends none.
    store.dispatch([new SharePriceChartFetchSharePriceChart(one), new SharePriceChartFetchSharePriceChart(one)]);
    // An answer without series cannot be turned into a list, and the chart ends as failed.
    answer.next({});
    const chart = () => store.selectSnapshot(SharePriceChartState.getVehicleChartData)('A');
    expect(chart()).toEqual({ seriesList: [], defaultSeries: null, isLoading: false, failed: true });
    store.dispatch(new SharePriceChartFetchSharePriceChart(one));
    expect(webApi.post).toHaveBeenCalledTimes(1);
    // The other way to fail, an error from the request itself. It is passed on to the dispatcher,
    // hence the error handler.
    webApi.post.mockReturnValueOnce(throwError(() => ({ Message: 'M' })));
    store.dispatch(new SharePriceChartFetchSharePriceChart(other)).subscribe({ error: () => undefined });
    expect(store.selectSnapshot(SharePriceChartState.getVehicleChartData)('B')?.failed).toBe(true);
  });

  it('close up a time without a price, and leave out a range with too few', () => {
    const { item1, item2 } = range('1M', 4);
    const [first, second, third, last] = item2;
    // Of the five entries only the first and the last have both a time and a price; the others
    // lack a price, an amount or a time.
    const gaps = [
      first,
      { ...second, item2: null },
      { ...third, item2: { amount: null } },
      { item2: last.item2 },
      last,
    ];
    // The second series loses the last entry and is left with one point, so only the first series
    // remains.
    fetch(one, { item1, item2: gaps }, { item1, item2: gaps.slice(0, 4) });
    const chart = store.selectSnapshot(SharePriceChartState.getVehicleChartData)('A');
    expect(chart?.seriesList.map(({ dataPoints }) => dataPoints)).toEqual([
      [
        { x: 0, y: 10 },
        { x: 3, y: 13 },
      ],
    ]);
  });

  it('keep the range on screen when another share answers late', () => {
    fetch(one, range('1M', 2), range('1Y', 2, true));
    store.dispatch(new SharePriceChartSetChartVehicle(one));
    // The default of the late answer has index 0. Taken over, it would switch the screen from 1Y,
    // index 1, to 1M.
    fetch(other, range('1M', 2, true));
    expect(shownRange()).toBe('1Y');
  });

  it('come anew in place, whatever of the old ones is still under way', () => {
    // C is on offer but has no chart, so the refresh must not ask for it.
    webApi.get.mockReturnValue(of({ entries: [one, other, { vehicle: 'C' }] }));
    store.dispatch(new SharePriceFetchAvailableSharePriceVehicles());
    // Only the second range, 1M, carries the unit name, which is why names() looks at the last
    // series.
    const inLanguage = (name: string) => {
      const { item1, ...prices } = range('1M', 2);
      return { series: [range('1Y', 2, true), { ...prices, item1: { ...item1, unit: { name } } }] };
    };
    webApi.post.mockReturnValueOnce(of(inLanguage('month')));
    store.dispatch(new SharePriceChartFetchSharePriceChart(one));
    store.dispatch([new SharePriceChartSetChartVehicle(one), new SharePriceChartSetTimeRange('1M')]);
    // This request is still open when the refresh asks for the same vehicle again.
    const late = new Subject();
    webApi.post.mockReturnValueOnce(late);
    store.dispatch(new SharePriceChartFetchSharePriceChart(other)).subscribe({ error: () => undefined });

    const refresh = (...answers: unknown[]) => {
      answers.forEach((answer) => webApi.post.mockReturnValueOnce(answer));
      const done = vi.fn();
      store.dispatch(new SharePriceChartRefresh()).subscribe(done);
      // Holds for failed answers too, since each failure is caught per vehicle.
      expect(done).toHaveBeenCalledTimes(1);
    };
    const names = () =>
      ['A', 'B'].map(
        (code) =>
          store.selectSnapshot(SharePriceChartState.getVehicleChartData)(code)?.seriesList.at(-1)?.timeRange?.unit
            ?.name,
      );
    refresh(of(inLanguage('Monat')), of(inLanguage('Monat')));
    late.next(inLanguage('month'));
    // The late answer in the old language has not replaced the newer one.
    expect(names()).toEqual(['Monat', 'Monat']);
    // The chosen range survives the refresh, although 1Y is the default.
    expect(shownRange()).toBe('1M');

    const failure = throwError(() => ({ Message: 'M' }));
    refresh(failure, failure);
    // When the refresh fails, the old charts stay.
    expect(names()).toEqual(['Monat', 'Monat']);
    // Two first fetches and two refreshes of two vehicles each: 2 + 2 + 2.
    expect(webApi.post).toHaveBeenCalledTimes(6);
  });
});

describe('the change of a price', () => {
  // The single point carries the first price. Without basePrice the series has no previous close.
  const series = (identifier: string, first: number, basePrice?: number) =>
    ({
      timeRange: { amount: 1, identifier },
      dataPoints: [{ x: 1000, y: first }],
      basePrice: basePrice === undefined ? null : { amount: basePrice, description: '' },
    }) as SharePriceSeries;
  const price = (amount: number, appreciation?: number) => ({ amount, appreciation });

  // Within a day the base is the previous close: 100 * (55 / 50 - 1) = 10, and the first price of
  // 1 is ignored. Over a month it is the first price: 100 * (30 / 40 - 1) = -25, and the previous
  // close of 1 is ignored.
  it.each([
    ['in an open market', series('1D', 1, 50), price(55), true, false, 10, 'sharePrice.label.Today'],
    ['in a closed market', series('1D', 1, 50), price(55), false, true, 10, 'sharePrice.label.LastBusinessDay'],
    ['over a month', series('1M', 40, 1), price(30), true, false, -25, 'sharePrice.label.Past1M'],
    ['since a point', series('1M', 40), price(30), true, true, -25, 'global.label.SinceDate'],
    ['without a chart', null, price(30, 1.5), true, false, 1.5, 'sharePrice.label.Today'],
  ])('%s', (_, chart, current, isOpen, isTracking, amount, description) => {
    const change = calculateAppreciation(chart, current, isOpen, isTracking);
    // 55 / 50 - 1 is not exactly 0.1 in floating point, so the amount is compared to 10 digits.
    expect(change?.amount).toBeCloseTo(amount, 10);
    expect(change).toMatchObject({ precision: 100, description, unit: null });
    expect(change?.date).toEqual(isTracking ? new Date(1000) : null);
  });

  // In order: no previous close, one of zero, a current price of zero, a series without range or
  // points, no change given by the server, no price. In the fourth row the server's 3 is not used,
  // because a series is there, if an empty one.
  it.each([
    [series('1D', 1), price(5)],
    [series('1D', 1, 0), price(5)],
    [series('1M', 4), price(0)],
    [{}, price(5, 3)],
    [null, price(5)],
    [null, null],
  ])('is unknown for %j and %j', (chart, current) => {
    expect(calculateAppreciation(chart, current, true)).toBeNull();
  });

  // Zero is a result and not an unknown change, so an object comes back instead of null.
  it('of nothing has no decimals', () => {
    expect(calculateAppreciation(null, price(5, 0), true)).toMatchObject({ amount: 0, precision: 1 });
  });
});
