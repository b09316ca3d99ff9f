import { displayTexts } from '../participants/display-texts.ts';
import { registeredShare } from '../participants/holdings.ts';
import type { Participant } from '../participants/participants.ts';
import { day, money, quantity } from '../values.ts';

const { price, currency, stockMarket } = registeredShare;
const worth = (shares: number) => money(shares * price, currency);
const sharePrice = { ...money(price, currency), $type: 'DatedPrice', date: day() };

/** What vests, and when. */
export function vestingShares(participant: Participant, awards: string) {
  const { say } = displayTexts(participant);
  const unit = say('shares', 'Aktien');
  const allocation = (name: string, shares: number, granted: number) => ({
    instrument: name,
    quantity: quantity(shares, unit),
    estimatedValue: worth(shares),
    performanceRate: null,
    allocationDate: day(granted),
    vestingDate: day(30),
    releaseDate: day(33),
  });
  const position = (name: string, allocations: ReturnType<typeof allocation>[], own: object) => {
    const total = allocations.reduce((sum, { quantity }) => sum + quantity.amount, 0);
    return {
      name,
      quantity: quantity(total, unit),
      marketValue: worth(total),
      marketPrice: sharePrice,
      stockMarket: { name: stockMarket },
      showVestingDate: true,
      earliestVestingDate: day(30),
      earliestReleaseDate: day(33),
      linkedPosition: false,
      earliestMatchLinkLapseDate: null,
      allocations,
      ...own,
    };
  };
  return [
    position(
      awards,
      [
        allocation(say('First part', 'Erster Teil'), 120, -1000),
        allocation(say('Second part', 'Zweiter Teil'), 80, -640),
      ],
      {},
    ),
    position('Matching Shares', [allocation('Matching 2024', 25, -500)], {
      showVestingDate: false,
      linkedPosition: true,
      earliestMatchLinkLapseDate: day(45),
    }),
  ];
}

export function estimatedTaxes(participant: Participant, awards: string) {
  const { say } = displayTexts(participant);
  const named = (name: string, amount: number) => ({ ...money(amount, currency), $type: 'NamedValue', name });
  const tax = (name: string, ...details: ReturnType<typeof named>[]) => {
    const total = details.reduce((sum, { amount }) => sum + amount * 100, 0) / 100;
    return { ...named(name, total), details };
  };
  const gross = vestingShares(participant, awards).reduce((sum, { marketValue }) => sum + marketValue.amount, 0);
  return {
    taxes: [
      tax(
        say('Taxes', 'Steuern'),
        named(say('Federal tax', 'Bundessteuer'), 1312.45),
        named(say('Cantonal tax', 'Kantonssteuer'), 2087.1),
        named(say('Municipal tax', 'Gemeindesteuer'), 940.35),
      ),
      tax(say('Social security', 'Sozialversicherung'), named(say('Social security', 'Sozialversicherung'), 888.41)),
    ],
    grossValue: money(gross, currency),
    indicativeMarketPrice: sharePrice,
    disclaimer: say(
      'This is an <strong>estimate</strong>. The taxes are calculated when your shares vest.',
      'Dies ist eine <strong>Schätzung</strong>. Berechnet werden die Steuern beim Vesting Ihrer Aktien.',
    ),
  };
}
