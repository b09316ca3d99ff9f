import { displayTexts } from '../participants/display-texts.ts';
import type { Award, Share } from '../participants/holdings.ts';
import type { Participant } from '../participants/participants.ts';
import { reportingCurrency, shareOf, valueOf } from '../participants/valuation.ts';
import { day, money, percent } from '../values.ts';

/** Also the plain request for a plan, which names no range. */
export interface PerformanceRequest {
  id: string;
  type?: 'YTD' | 'INVESTMENT' | 'PERIOD';
  range?: { from: string; to: string } | null;
}

/** The fund in which a pension is invested, and how it has performed over the range that is asked for. */
export function strategyLine(participant: Participant, award: Award, { type = 'YTD', range }: PerformanceRequest) {
  const { say, date } = displayTexts(participant);
  const share = shareOf(participant, award.shareId);
  const priceOn = steadyPrice(award, share);
  const worth = valueOf(participant, award);
  const ofEmployer = Math.round(worth * 60) / 100;
  const amount = (value: number) => money(Math.round(value * 100) / 100, reportingCurrency(participant));
  const period = range && { from: localDay(range.from), to: localDay(range.to) };
  const performance = (kind: string, from: string, to = day()) => {
    const change = (priceOn(to) / priceOn(from) - 1) * 100;
    return {
      type: kind,
      selected: kind === type,
      level: change < 0 ? (change < -5 ? -3 : -1) : change > 0 ? 1 : 0,
      value: percent(Math.round(change * 10) / 10),
      range: kind === 'PERIOD' ? period : null,
    };
  };
  return {
    vestingPeriod: 'NONE',
    productType: 'PENSION',
    vehicle: share.name,
    totals: { [say('Your capital', 'Ihr Kapital')]: amount(worth) },
    subTotals: {
      [say('Paid by your employer', 'Vom Arbeitgeber')]: amount(ofEmployer),
      [say('Paid by you', 'Von Ihnen')]: amount(worth - ofEmployer),
    },
    performance: [
      performance('YTD', `${day().slice(0, 4)}-01-01T00:00:00`),
      performance('INVESTMENT', award.awardedOn),
      performance('PERIOD', period?.from ?? award.awardedOn, period?.to),
    ],
    earliestStartDate: award.awardedOn,
    details: {
      [say('Share of equities', 'Aktienanteil')]: percent(40, 1),
      [say('Invested since', 'Angelegt seit')]: date(award.awardedOn),
    },
    disclaimerDetails: {
      1: `<p>${say(
        'A strategy with more equities can bring more, and it can lose more.',
        'Eine Strategie mit mehr Aktien kann mehr einbringen und mehr verlieren.',
      )}</p>`,
      2: `<p>${say('You can switch once a month.', 'Sie können einmal im Monat wechseln.')}</p>`,
    },
    transactionActionStatus: 'HIDDEN',
  };
}

/** The client's dates carry the offset of its time zone. */
const localDay = (dateTime: string) => `${dateTime.slice(0, 10)}T00:00:00`;

/** The fund has grown evenly from the day of the investment until today. */
function steadyPrice({ awardedOn, price }: Award, share: Share): (dateTime: string) => number {
  const [start, today] = [Date.parse(awardedOn), Date.parse(day())];
  return (dateTime) => price * (share.price / price) ** ((Date.parse(dateTime) - start) / (today - start));
}
