import type { DatedPrice } from '@app/base/types';
import { INTRADAY_TIME_RANGE, type ChartPoint, type SharePriceSeries, type VehiclePrice } from './share-price';

/** The change shown under a price, in per cent. */
export interface Appreciation {
  amount: number;
  precision: number;
  /** Since when, if the text says so. */
  date: Date | null;
  /** Translation key. */
  description: string | null;
  unit: null;
}

/**
 * The change of a price over the range of its chart: against the previous close within a day, else against the first
 * price. Without any series it is the change of the day that the server gave.
 */
export function calculateAppreciation(
  series: Partial<SharePriceSeries> | null | undefined,
  price: VehiclePrice | null | undefined,
  isMarketOpen: boolean,
  isTracking = false,
): Appreciation | null {
  const range = series ? series.timeRange?.identifier : INTRADAY_TIME_RANGE;
  const first = series?.dataPoints?.[0];
  const base = range === INTRADAY_TIME_RANGE ? series?.basePrice?.amount : first?.y;
  const amount = series ? change(price?.amount, base) : price?.appreciation;
  if (amount === null || amount === undefined) {
    return null;
  }
  const date = isTracking && first ? new Date(first.x) : null;
  return {
    amount,
    precision: amount === 0 ? 1 : 100,
    date,
    description: describe(range, isMarketOpen, date),
    unit: null,
  };
}

function change(current: number | undefined, base: number | undefined): number | null {
  return current && base && current > 0 && base > 0 ? 100 * (current / base - 1) : null;
}

function describe(range: string | undefined, isMarketOpen: boolean, date: Date | null): string | null {
  if (!range) {
    return null;
  }
  if (range === INTRADAY_TIME_RANGE) {
    return isMarketOpen ? 'sharePrice.label.Today' : 'sharePrice.label.LastBusinessDay';
  }
  return date ? 'global.label.SinceDate' : `sharePrice.label.Past${range}`;
}

/** The price as it was at a point of the chart. */
export function toTrackingPointPrice<P extends DatedPrice>(
  price: P | null | undefined,
  point: ChartPoint | null | undefined,
): P | null {
  return price && point ? { ...price, amount: point.y, date: new Date(point.x) } : null;
}
