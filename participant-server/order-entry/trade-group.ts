import { displayTexts } from '../participants/display-texts.ts';
import type { Award } from '../participants/holdings.ts';
import type { Participant } from '../participants/participants.ts';
import { quantityOf } from '../participants/valuation.ts';
import { currency, day, money, quantity } from '../values.ts';
import { accountsOfType } from '../participants/accounts.ts';
import { availableQuantity, type Draft, kindOf, orderedQuantity, planOf, type Position } from './draft.ts';

const marketCodes: Record<string, string> = {
  'SIX Swiss Exchange': 'XSWX',
  'New York Stock Exchange': 'XNYS',
  'BX Swiss': 'XBRN',
};

/** A holding as every answer about an order describes it. */
export function tradeGroup(participant: Participant, draft: Draft, position: Position) {
  const { say } = displayTexts(participant);
  const { share, awards, available } = position;
  const { trading } = participant;
  const isSale = draft.transactionType !== 'TRANSFER';
  const isWhole = trading.quantity === 'whole';
  const date = day().replace('00:00:00', '09:30:00');
  const price = { ...money(share.price, share.currency, share.precision), $type: 'DatedPrice', date };
  const plans = [...new Set(awards.map((award) => planOf(participant, award)))];
  const transactionAllowed = available.length > 0;
  const level = trading.quantity;
  const isFree = level === 'free' || level === 'free-in-kinds';
  const hasKinds = level === 'by-kind' || level === 'free-in-kinds';
  return {
    id: share.id,
    productType: draft.productType,
    vehicle: share.name,
    vehicleCurrency: currency(share.currency),
    distributionRule: isWhole
      ? null
      : isFree
        ? say('You choose the allocations', 'Sie wählen die Zuteilungen')
        : say('Oldest allocations first', 'Älteste Zuteilungen zuerst'),
    planModules: plans.map(({ name }) => ({ name })),
    financialInstitution: {
      legalName: 'Talvor Securities AG',
      footnote: say(
        'Talvor Securities AG keeps your shares and passes your orders on to the market.',
        'Die Talvor Securities AG verwahrt Ihre Aktien und leitet Ihre Aufträge an die Börse weiter.',
      ),
    },
    marketInstrument: { currentPrice: price },
    currentPrice: price,
    stockMarket: { name: share.stockMarket },
    actionableQuantity: quantity(availableQuantity(position), ''),
    totalQuantity: quantity(quantityOf(awards), ''),
    inputQuantity: orderedQuantity(draft),
    transactionAllowed,
    totalQtyDistribution: isWhole,
    automaticQtyDistribution: level === 'total' || isWhole,
    showDetails: false,
    limitOrderAllowed: isSale && trading.allowsLimits,
    goodTillDateAllowed: true,
    missingCashAccount: isSale && accountsOfType(participant, 'CASH').length === 0,
    missingDepotAccount: !isSale && accountsOfType(participant, 'DEPOT').length === 0,
    messages: null,
    totalQuantityDisclaimer: null,
    tradingDisclaimer: isSale
      ? {
          text: say(
            'These figures are estimates. The price at which your order is carried out decides.',
            'Diese Angaben sind Schätzungen. Massgebend ist der Preis, zu dem Ihr Auftrag ausgeführt wird.',
          ),
        }
      : null,
    checkPaymentInfo: {
      supported: true,
      deliveryAddress: {
        street: ['Rheingasse 12'],
        city: 'Basel',
        postalCode: '4058',
        region: null,
        country: { code: 'CH', name: say('Switzerland', 'Schweiz') },
      },
      jointHolderName: null,
    },
    tradingLocations: isSale ? tradingLocations(participant, position) : [],
    inputQuantityLevels: { ORDER: !isWhole, GROUP: level === 'by-kind', POSITION: isFree },
    groupTotals: hasKinds ? groupTotals(participant, draft, position) : null,
    entries: available.map((award) => allocation(participant, draft, award)),
    tableMetaData: {
      columns: [
        { attributeName: 'plan', displayName: say('Plan', 'Plan'), visible: true },
        { attributeName: 'awardedOn', displayName: say('Allocated on', 'Zugeteilt am'), visible: true },
        { attributeName: 'price', displayName: say('Price paid', 'Bezahlter Preis'), visible: true },
        { attributeName: 'actionableQuantity', displayName: say('Available', 'Verfügbar'), visible: true },
      ],
      groupBy: hasKinds ? 'kind' : null,
      foldingInstruction: 'EXPANDED_ALLOW_COLLAPSE',
    },
  };
}

function tradingLocations(participant: Participant, { share }: Position) {
  const { say } = displayTexts(participant);
  const home = { code: marketCodes[share.stockMarket ?? ''] ?? 'XOFF', name: share.stockMarket };
  return participant.trading.hasSeveralExchanges
    ? [home, { code: 'XETR', name: 'Xetra' }, { code: 'BEST_EXEC', name: say('Best execution', 'Beste Ausführung') }]
    : [home];
}

function groupTotals(participant: Participant, { quantities }: Draft, { available }: Position) {
  const { say } = displayTexts(participant);
  const names = {
    PURCHASED: say('Purchased shares', 'Gekaufte Aktien'),
    GRANTED: say('Awarded shares', 'Zugeteilte Aktien'),
  };
  return (['PURCHASED', 'GRANTED'] as const).map((kind) => {
    const awards = available.filter((award) => kindOf(award) === kind);
    return {
      type: kind,
      name: names[kind],
      unit: { $type: 'Unit', code: 'SHARE', name: say('shares', 'Aktien') },
      amount: quantityOf(awards),
      inputAmount: awards.reduce((sum, { id }) => sum + (quantities.get(id) ?? 0), 0),
      messages: [],
    };
  });
}

function allocation(participant: Participant, { quantities }: Draft, award: Award) {
  const { currency: code } = participant.holdings.shares.find(({ id }) => id === award.shareId)!;
  return {
    id: award.id,
    plan: planOf(participant, award).name,
    awardedOn: award.awardedOn,
    price: award.price > 0 ? money(award.price, code) : null,
    kind: { type: kindOf(award) },
    actionableQuantity: quantity(award.quantity, ''),
    inputQuantity: quantity(quantities.get(award.id) ?? 0, ''),
    transactionAllowed: true,
    messages: null,
  };
}
