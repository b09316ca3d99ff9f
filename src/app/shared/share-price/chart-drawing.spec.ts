/*
 * Checks the positions, labels and trend that a chart gets from its prices; the drawing is plain
 * data, so no page is needed. `day` builds hourly prices on a fixed time axis, `month` builds
 * dated prices that stand at equal distances, and `draw` lays either out on 402 by 300 pixels.
 * Tracking is enabled there, which leaves a side margin of 1, so the full axis runs from x 1 to
 * 401.
 */
import type { SharePriceSeries } from '@app/store/share-price/share-price';
import { drawChart, nearestPoint, type ChartOptions } from './chart-drawing';

const hour = 3_600_000;
const opening = new Date(2025, 2, 5, 9).getTime();
/**
 * The axis ends eight hours after the opening however few prices there are. Without a base price
 * the trend counts from the first price.
 */
const day = (prices: number[], basePrice?: number) =>
  ({
    timeRange: { amount: 1, identifier: '1D' },
    dataPoints: prices.map((y, index) => ({ x: opening + index * hour, y })),
    basePrice: basePrice === undefined ? null : { amount: basePrice, precision: 100, description: 'close' },
    minX: opening,
    maxX: opening + 8 * hour,
  }) as SharePriceSeries;
/**
 * The base price of 1 must have no effect, since only a range of one day uses it. Day numbers past
 * the end of March roll over into later months.
 */
const month = (...points: [day: number, price: number][]) =>
  ({
    timeRange: { amount: 1, identifier: '1M' },
    dataPoints: points.map(([date, y]) => ({ x: new Date(2025, 2, date).getTime(), y })),
    basePrice: { amount: 1, precision: 100, description: '' },
  }) as SharePriceSeries;

/**
 * The assertion holds only for a series and a size that can be drawn; the test for null calls
 * `drawChart` itself.
 */
const draw = (series: SharePriceSeries, options: Partial<ChartOptions> = {}) =>
  drawChart(
    series,
    { width: 402, height: 300 },
    { trackingEnabled: true, showDataLabels: true, isTracking: false, ...options },
  )!;

describe('the chart', () => {
  // For a day the base of 100 decides: from 90 to 100 the price rose, yet the trend is 0. For a
  // month the last price is compared with the first, so 10 to 12 gives 1.
  it.each([
    [day([90, 101], 100), 1],
    [day([110, 99], 100), -1],
    [day([90, 100], 100), 0],
    [month([3, 10], [4, 12]), 1],
  ])('tells the trend of %j', (series, trend) => {
    expect(draw(series).trend).toBe(trend);
  });

  it('leaves room for the labels of its extremes and of the previous close', () => {
    // The margins leave 242 pixels, with the bottom edge at 244. The price range of 10.9 grows at
    // each end by 48/242 of itself, about 2.16, which puts the lowest price some 34 pixels above
    // that edge.
    const plot = 300 - 2 - 56;
    const { positions } = draw(month([3, 10], [4, 20.9]));
    const headroom = (48 * 10.9) / plot;
    const heightOf = (price: number) => 244 - ((price - (10 - headroom)) / (10.9 + 2 * headroom)) * plot;
    expect(positions.map(({ y }) => y)).toEqual([expect.closeTo(heightOf(10), 6), expect.closeTo(heightOf(20.9), 6)]);
    // The base of 104 lies above both prices, so it has to widen the range to stay below the top
    // edge at 2.
    expect(draw(day([100, 102], 104)).baseLine).toBeGreaterThan(2);
    expect(draw(month([3, 10], [4, 12])).baseLine).toBeUndefined();
  });

  it('leaves the rest of a trading day empty and closes up days without prices', () => {
    // Eight hours share 400 pixels, so an hour takes 50 and the three prices end at 101.
    expect(draw(day([1, 2, 3])).positions.map(({ x }) => x)).toEqual([1, 51, 101]);
    expect(draw(month([3, 1], [4, 2], [28, 3])).positions.map(({ x }) => x)).toEqual([1, 201, 401]);
  });

  it('labels its extremes until a finger reads it, then the previous close and the time', () => {
    const series = day([100, 98, 103, 98], 99.5);
    const { lowest, highest, baseLabel, timeLabels, positions } = draw(series);
    // 98 occurs at indexes 1 and 3, and the first of them gets the label.
    expect([lowest, highest]).toEqual([
      { ...positions[1], text: '98.00' },
      { ...positions[2], text: '103.00' },
    ]);
    expect([baseLabel, timeLabels]).toEqual([undefined, []]);
    // Without a precision of its own the price takes that of its unit: 1 means no decimals, so
    // 100.4 reads as 100.
    const inYen = { ...series.basePrice!, precision: null, unit: { code: 'JPY', precision: 1 } };
    expect(draw({ ...day([100.4, 98], 99), basePrice: inYen }).highest?.text).toBe('100');

    const read = draw(series, { isTracking: true });
    expect([read.lowest, read.highest]).toEqual([undefined, undefined]);
    expect(read.baseLabel).toEqual({ price: '99.50', description: 'close' });
    expect(read.timeLabels.map(({ text }) => text)).toEqual(['10:00', '12:00', '14:00', '16:00']);
  });

  it.each([
    [30, /^\d+ \w+$/],
    [300, /^\w+ 25|\w+ 26$/],
    [3000, /^20\d\d$/],
  ])('names the time over %i days', (count, pattern) => {
    const points = Array.from({ length: count }, (_, index): [number, number] => [index + 1, index]);
    const { timeLabels } = draw(month(...points), { isTracking: true });
    expect(timeLabels.length).toBeGreaterThan(2);
    timeLabels.forEach(({ text }) => expect(text).toMatch(pattern));
    // After `slice(1)` the same index points at the label before, so each difference is one gap.
    const gaps = timeLabels.slice(1).map(({ x }, index) => x - timeLabels[index].x);
    expect(Math.min(...gaps)).toBeGreaterThanOrEqual(52);
  });

  it('keeps the names of the time apart in text of double size', () => {
    const points = Array.from({ length: 300 }, (_, index): [number, number] => [index + 1, index]);
    const options = { trackingEnabled: true, showDataLabels: true, isTracking: true };
    const { timeLabels } = drawChart(month(...points), { width: 402, height: 300, textScale: 2 }, options)!;
    const gaps = timeLabels.slice(1).map(({ x }, index) => x - timeLabels[index].x);
    // The minimum of no gaps is Infinity, which would pass the next check, so there has to be at
    // least one.
    expect(gaps).not.toEqual([]);
    expect(Math.min(...gaps)).toBeGreaterThanOrEqual(104);
  });

  it('finds the price nearest to a finger', () => {
    const drawing = draw(day([1, 2, 3]));
    // The points stand at 1, 51 and 101. 27 is 26 away from the first and 24 from the second; 75
    // is 24 from the second and 26 from the third. Beyond the ends the outermost point counts.
    expect([-20, 27, 75, 400].map((x) => nearestPoint(drawing, x))).toEqual([0, 1, 1, 2]);
  });

  it('draws nothing without prices or room', () => {
    const options = { trackingEnabled: true, showDataLabels: true, isTracking: false };
    expect(drawChart({}, { width: 100, height: 100 }, options)).toBeNull();
    // With tracking enabled the bottom edge would be 40 - 56 = -16, above the top edge.
    expect(drawChart(day([1, 2]), { width: 100, height: 40 }, options)).toBeNull();
  });
});
