import { greatest, least } from 'd3-array';
import { scaleLinear } from 'd3-scale';
import { area, line } from 'd3-shape';
import { FormatNumber } from '@app/base/formatting';
import { INTRADAY_TIME_RANGE, type ChartPoint, type SharePriceSeries } from '@app/store/share-price/share-price';
import { timeLabels, type TimeLabel } from './time-labels';

export interface ChartSize {
  width: number;
  height: number;
  /** How many times larger than normal the participant reads. */
  textScale?: number;
}

export interface ChartOptions {
  /** Leaves room for the time labels. */
  trackingEnabled: boolean;
  showDataLabels: boolean;
  isTracking: boolean;
}

export interface ValueLabel {
  x: number;
  y: number;
  text: string;
}

/** Everything of a chart but what follows the finger. Lengths are pixels of the host. */
export interface ChartDrawing {
  line: string;
  area: string;
  top: number;
  bottom: number;
  /** The right end of the time axis. */
  end: number;
  /** The change over the range: -1, 0 or 1. */
  trend: number;
  /** The previous close. */
  baseLine?: number;
  baseLabel?: { price: string; description: string };
  lowest?: ValueLabel;
  highest?: ValueLabel;
  timeLabels: TimeLabel[];
  /** Where the points stand, in their order. */
  positions: { x: number; y: number }[];
}

const margin = { top: 2, bottom: 2, side: 0 };
const trackingMargin = { top: 2, bottom: 56, side: 1 };
/** Room above and below the curve for the labels of its extremes. */
const HEADROOM = 48;

export function drawChart(
  series: Partial<SharePriceSeries>,
  { width, height, textScale = 1 }: ChartSize,
  { trackingEnabled, showDataLabels, isTracking }: ChartOptions,
): ChartDrawing | null {
  const points = series.dataPoints ?? [];
  const lowest = least(points, ({ y }) => y);
  const highest = greatest(points, ({ y }) => y);
  const { top, bottom: below, side } = trackingEnabled ? trackingMargin : margin;
  const bottom = height - below;
  if (!lowest || !highest || width <= 0 || bottom <= top) {
    return null;
  }
  const [first, last] = [points[0], points[points.length - 1]];
  const isIntraday = series.timeRange?.identifier === INTRADAY_TIME_RANGE;
  const base = isIntraday ? series.basePrice?.amount : undefined;

  const priceRange = rangeOfPrices(lowest.y, highest.y, base, showDataLabels ? HEADROOM / (bottom - top) : 0);
  const y = scaleLinear(priceRange, [bottom, top]);
  const timeRange = isIntraday ? [series.minX, series.maxX] : [];
  const positionOf = timeAxis(points, timeRange, [side, width - side]);
  const positions = points.map((point, index) => ({ x: positionOf(point, index), y: y(point.y) }));

  const curve = line<{ x: number; y: number }>(
    (position) => position.x,
    (position) => position.y,
  );
  const surface = area<{ x: number; y: number }>(
    (position) => position.x,
    bottom,
    (position) => position.y,
  );
  const precision = series.basePrice?.precision || series.basePrice?.unit?.precision;
  const label = (point: ChartPoint): ValueLabel => ({
    ...positions[points.indexOf(point)],
    text: FormatNumber(point.y, precision),
  });
  const showsExtremes = showDataLabels && !isTracking;
  return {
    line: curve(positions) ?? '',
    area: surface(positions) ?? '',
    top,
    bottom,
    end: width - side,
    trend: Math.sign(last.y - (base ?? first.y)),
    baseLine: base === undefined ? undefined : y(base),
    baseLabel:
      base !== undefined && showDataLabels && isTracking
        ? { price: FormatNumber(base, precision), description: series.basePrice!.description }
        : undefined,
    lowest: showsExtremes ? label(lowest) : undefined,
    highest: showsExtremes ? label(highest) : undefined,
    timeLabels: isTracking ? timeLabels(points, positionOf, isIntraday, timeRange, width, textScale) : [],
    positions,
  };
}

export function nearestPoint({ positions }: ChartDrawing, x: number): number {
  return positions.reduce(
    (nearest, position, index) => (Math.abs(position.x - x) < Math.abs(positions[nearest].x - x) ? index : nearest),
    0,
  );
}

/** `room` is the headroom as a part of the plot. */
function rangeOfPrices(lowest: number, highest: number, base: number | undefined, room: number): [number, number] {
  const headroom = (highest - lowest) * room;
  const ends = [lowest, highest, base ?? lowest];
  const [low, high] = [Math.min(...ends) - headroom, Math.max(...ends) + headroom];
  // A price that never moved is a line through the middle.
  return low === high ? [low - 1, high + 1] : [low, high];
}

/** Without fixed ends, nights, weekends and other gaps are closed up: the points stand at equal distances. */
function timeAxis(
  points: readonly ChartPoint[],
  [from, to]: (number | undefined)[],
  range: [number, number],
): (point: ChartPoint, index: number) => number {
  if (from === undefined && to === undefined) {
    const position = scaleLinear([0, points.length - 1], range);
    return (_, index) => position(index);
  }
  const position = scaleLinear([from ?? points[0].x, to ?? points[points.length - 1].x], range);
  return ({ x }) => position(x);
}
