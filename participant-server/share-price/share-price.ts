/*
 * Answers the share price calls: one lists the participant's shares, the other gives a single
 * share with its price series for five time ranges. Both build the share through `vehicle`, so
 * list and detail agree in shape. The prices come from the price history, which works back from
 * the share's current price, and leave through `price`, which adds precision and currency.
 */
import { refusal } from '../answers.ts';
import { displayTexts } from '../participants/display-texts.ts';
import type { Share } from '../participants/holdings.ts';
import type { Participant } from '../participants/participants.ts';
import type { Services } from '../services.ts';
import { currency } from '../values.ts';
import { closingPrices, previousClose, pricesOfDay, tradingDay, type PricePoint } from './price-history.ts';

export function register(services: Services): void {
  services.get('sharePrice', 'vehicles', ({ participant }) => ({
    entries: listedShares(participant).map((share) => vehicle(participant, share)),
  }));
  services.post<{ vehicle: string }>(
    'sharePrice',
    'get',
    ({ participant, body }) => {
      // The search runs over the listed shares only, so the id of a share without a stock market
      // gets the same 404 as an unknown one.
      const share = listedShares(participant).find(({ id }) => id === body.vehicle);
      if (!share) {
        throw refusal(404, 'NOT_FOUND', 'This share is not followed.');
      }
      return { vehicle: vehicle(participant, share), series: series(participant, share) };
    },
    { types: ['ShareVehicle'] },
  );
}

function listedShares({ holdings }: Participant): Share[] {
  return holdings.shares.filter(({ stockMarket }) => stockMarket !== null);
}

/** Without a choice of the participant, everything but what is hardly traded is shown. */
export function vehicle(participant: Participant, share: Share) {
  // A single choice switches the rule for all shares: from then on only chosen ones are preferred.
  // The qualifier of a choice sets the priority, else the position among all holdings, unlisted
  // ones included.
  const chosen = participant.preferences.filter(({ type }) => type === 'SHARE_PRICE_VEHICLE');
  const choice = chosen.find(({ value }) => value === share.id);
  const { opening, closing } = tradingDay(share);
  // The base of the appreciation in percent: a price of 150 after a close of 100 gives 50.
  const close = previousClose(share);
  return {
    $type: 'ShareVehicle',
    vehicle: share.id,
    vehicleDescription: share.name,
    preferred: chosen.length > 0 ? choice !== undefined : share.trading !== 'rare',
    priority: Number(choice?.qualifier ?? participant.holdings.shares.indexOf(share)),
    currentPrice: {
      ...price(share, share.price),
      $type: 'DatedPrice',
      date: new Date(Math.min(Date.now(), closing.getTime())).toISOString(),
      appreciation: 100 * (share.price / close - 1),
    },
    stockMarket: {
      $type: 'StockMarket',
      name: share.stockMarket,
      open: share.trading !== 'closed',
      openingTime: opening.toISOString(),
      closingTime: closing.toISOString(),
    },
  };
}

function series(participant: Participant, share: Share) {
  const { say } = displayTexts(participant);
  // `parseInt` reads the amount off the identifier, so "6M" gives 6. A range is measured against
  // its first point, but the day against the close before it.
  const range = (identifier: string, code: string, name: string, points: PricePoint[], isDefault = false) => ({
    item1: {
      $type: 'TimeRange',
      amount: parseInt(identifier, 10),
      precision: 1,
      unit: { $type: 'TimeUnit', code, name },
      identifier,
      defaultTimeRange: isDefault,
    },
    item2: points.map((point) => ({ item1: point.time, item2: price(share, point.price) })),
    basePrice: price(share, identifier === '1D' ? previousClose(share) : points[0].price),
  });
  // Thins five years to every fifth trading day, counted from the end so that the current day
  // stays: of 12 points, those at index 1, 6 and 11 remain.
  const years = closingPrices(share, 5 * 365).filter((_, index, all) => (all.length - 1 - index) % 5 === 0);
  return [
    range('1D', 'DAY', say('day', 'Tag'), pricesOfDay(share)),
    range('1M', 'MONTH', say('month', 'Monat'), closingPrices(share, 30)),
    range('6M', 'MONTH', say('months', 'Monate'), closingPrices(share, 182)),
    range('1Y', 'YEAR', say('year', 'Jahr'), closingPrices(share, 365), true),
    range('5Y', 'YEAR', say('years', 'Jahre'), years),
  ];
}

function price({ currency: code, precision = 100 }: Share, amount: number) {
  return { $type: 'Price', amount, precision, unit: currency(code) };
}
