import type { Share } from '../participants/holdings.ts';
import { day } from '../values.ts';

export interface PricePoint {
  /** An instant within a day, else a local day. */
  time: string;
  price: number;
}

const minute = 60_000;
const oneDay = 24 * 60 * minute;
const halfHour = 30 * minute;

/** The current trading day: begun five hours ago where the market is open, else the last one that has ended. */
export function tradingDay({ trading = 'open' }: Share, now = Date.now()): { opening: Date; closing: Date } {
  const passed = trading === 'closed' ? 20 * 60 : 5 * 60;
  const opening = Math.floor((now - passed * minute) / halfHour) * halfHour;
  return { opening: new Date(opening), closing: new Date(opening + 8.5 * 60 * minute) };
}

/** The prices of the day up to now; a share that is hardly traded has a single one. */
export function pricesOfDay(share: Share, now = Date.now()): PricePoint[] {
  const { opening, closing } = tradingDay(share, now);
  const end = Math.min(now, closing.getTime());
  const times = steps(opening.getTime(), end, 10 * minute);
  if (share.trading === 'rare') {
    return [{ time: new Date(opening.getTime() + 47 * minute).toISOString(), price: share.price }];
  }
  const start = previousClose(share, now);
  const noise = noiseOf(share.id + 'day');
  const last = times.length - 1;
  let walked = 0;
  const walk = times.map(() => (walked += noise()));
  return times.map((time, index) => {
    const progress = index / last;
    const drift = start + (share.price - start) * progress;
    const detour = (walk[index] - walk[0] * (1 - progress) - walk[last] * progress) * 0.001;
    return { time: new Date(time).toISOString(), price: round(share, drift * (1 + detour)) };
  });
}

export function previousClose(share: Share, now = Date.now()): number {
  return closingPrices(share, 7, now).at(-2)!.price;
}

/** One price for each trading day of so many days, the last of them the current one. */
export function closingPrices(share: Share, days: number, now = Date.now()): PricePoint[] {
  const noise = noiseOf(share.id);
  const points: PricePoint[] = [];
  let price = share.price;
  for (let age = 0; age <= days; age++) {
    const isWeekend = new Date(now - age * oneDay).getDay() % 6 === 0;
    if (age === 0 || (!isWeekend && !isWithoutTrade(share, age))) {
      points.push({ time: day(-age), price: round(share, price) });
      price /= 1 + 0.0004 + 0.015 * noise();
    }
  }
  return points.reverse();
}

/** Every second fortnight passes without a trade. */
function isWithoutTrade({ trading }: Share, age: number): boolean {
  return trading === 'rare' && Math.floor(age / 14) % 2 === 1;
}

function steps(from: number, to: number, step: number): number[] {
  return Array.from({ length: Math.floor((to - from) / step) + 1 }, (_, index) => from + index * step);
}

function round({ precision = 100 }: Share, price: number): number {
  return Math.round(price * precision) / precision;
}

/** Numbers from -1 to 1 that are the same for every call with the same seed. */
function noiseOf(seed: string): () => number {
  let state = [...seed].reduce((hash, letter) => (hash * 31 + letter.charCodeAt(0)) >>> 0, 7);
  return () => {
    state = (Math.imul(state, 1664525) + 1013904223) >>> 0;
    return state / 2 ** 31 - 1;
  };
}
