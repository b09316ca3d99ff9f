import { message, type ServerMessage } from '../answers.ts';
import { displayTexts } from '../participants/display-texts.ts';
import type { Share } from '../participants/holdings.ts';
import type { Participant } from '../participants/participants.ts';
import { day, money, quantity } from '../values.ts';
import { availableQuantity, chosenPosition, type Draft, orderedQuantity, type Position } from './draft.ts';
import { estimate, type Estimation } from './estimation.ts';
import { tradeGroup } from './trade-group.ts';

/** The order as it stands, with everything that is wrong with it. */
export function orderAnswer(participant: Participant, draft: Draft) {
  const position = chosenPosition(participant, draft);
  if (!position) {
    const { say } = displayTexts(participant);
    const text = say('This position can no longer be ordered.', 'Diese Position kann nicht mehr bestellt werden.');
    return { messages: { entries: [message(text)] }, transactionAllowed: false, group: null, summary: null };
  }
  const mistakes = findMistakes(participant, draft, position);
  const estimation = mistakes.length === 0 ? estimate(participant, draft) : null;
  const isSale = draft.transactionType !== 'TRANSFER';
  return {
    messages: { entries: mistakes },
    transactionAllowed: mistakes.length === 0,
    group: tradeGroup(participant, draft, position),
    companyTransactionForm: participant.trading.hasNotice ? notice(participant) : null,
    summary: summary(participant, draft, position, estimation),
    ...(isSale && expectedTrade(participant, position.share)),
    fxSummary: exchangeSummary(participant, estimation),
  };
}

function findMistakes(participant: Participant, draft: Draft, position: Position): ServerMessage[] {
  const { say } = displayTexts(participant);
  const { limitPrice, goodTillDate, quantities } = draft;
  const { price } = position.share;
  const mistakes: ServerMessage[] = [];
  if (limitPrice !== null && (limitPrice < price / 2 || limitPrice > price * 2)) {
    const text = say(
      'Your limit is too far from the market price.',
      'Ihr Limit liegt zu weit vom Marktpreis entfernt.',
    );
    mistakes.push(message(text, 'limitPrice'));
  }
  if (goodTillDate !== null && goodTillDate < day()) {
    mistakes.push(message(say('This day has passed.', 'Dieser Tag ist vorbei.'), 'goodTillDate'));
  }
  const isTooMuch = position.available.some(({ id, quantity }) => (quantities.get(id) ?? 0) > quantity);
  if (isTooMuch || orderedQuantity(draft) > availableQuantity(position)) {
    const text = say('You do not have that many units.', 'So viele Einheiten besitzen Sie nicht.');
    mistakes.push(message(text, 'totalQuantity'));
  }
  return mistakes;
}

function notice(participant: Participant) {
  const { say } = displayTexts(participant);
  const content = say(
    '<p>Employees who know of unpublished results must not trade. If in doubt, ask the legal department first.</p>',
    '<p>Wer unveröffentlichte Ergebnisse kennt, darf nicht handeln. Fragen Sie im Zweifel zuerst die Rechtsabteilung.</p>',
  );
  return { sections: { NOTICE: { mode: 'SEQUENTIAL', content, fields: [] } }, messages: null };
}

function summary(participant: Participant, draft: Draft, { share }: Position, estimation: Estimation | null) {
  const { say } = displayTexts(participant);
  const { limitPrice, goodTillDate, transactionType } = draft;
  const isSale = transactionType !== 'TRANSFER';
  const inShareCurrency = (amount: number) => money(amount, share.currency);
  return {
    messages: null,
    orderType: !isSale
      ? say('Transfer', 'Übertragung')
      : limitPrice === null
        ? say('Sell at market price', 'Verkauf zum Marktpreis')
        : say('Sell with a price limit', 'Verkauf mit Preislimit'),
    limitPrice: limitPrice === null ? null : money(limitPrice, share.currency, share.precision),
    limitDate: limitPrice === null ? null : goodTillDate,
    ...(estimation && {
      vehicleQuantities: [{ name: share.name, amount: quantity(orderedQuantity(draft), ''), secondary: false }],
      totalCosts: inShareCurrency(estimation.totalCosts),
      costs: estimation.costs.map(({ name, amount }) => ({
        ...inShareCurrency(amount),
        $type: 'NamedValue',
        name,
        details: null,
        message: null,
      })),
    }),
    ...(estimation?.proceeds && {
      grossValue: inShareCurrency(estimation.grossValue),
      netValue: { ...inShareCurrency(estimation.netValue), $type: 'NamedValue', name: say('Net value', 'Nettowert') },
      cashProceeds: {
        ...money(estimation.proceeds.amount, estimation.proceeds.currency),
        $type: 'NamedValue',
        name: say('Cash proceeds', 'Barerlös'),
        details: [],
      },
    }),
  };
}

/** While an exchange is closed, orders wait for its next day; for rarely traded shares nobody knows the day. */
function expectedTrade(participant: Participant, { trading, stockMarket }: Share) {
  const { say } = displayTexts(participant);
  if (trading === 'rare') {
    return {
      expectedTradeDate: say('within five trading days', 'innert fünf Handelstagen'),
      expectedTradeDateInfo: null,
    };
  }
  const isClosed = trading === 'closed';
  return {
    expectedTradeDate: nextTradingDay(isClosed ? 1 : 0),
    expectedTradeDateInfo: isClosed
      ? say(`${stockMarket} is closed at the moment.`, `${stockMarket} ist zurzeit geschlossen.`)
      : null,
  };
}

function nextTradingDay(earliest: number): string {
  const weekday = (new Date().getDay() + earliest) % 7;
  return day(earliest + (weekday === 6 ? 2 : weekday === 0 ? 1 : 0));
}

function exchangeSummary(participant: Participant, estimation: Estimation | null) {
  if (!estimation?.exchange || !estimation.proceeds) {
    return null;
  }
  const { say } = displayTexts(participant);
  const { rate, costs, currency } = estimation.exchange;
  return {
    netCashProceeds: { name: say('Cash proceeds', 'Barerlös'), value: money(estimation.proceeds.amount, currency) },
    exchangeRate: { name: say('Exchange rate', 'Wechselkurs'), value: `${estimation.currency}/${currency} ${rate}` },
    exchangeCosts: { name: say('Exchange costs', 'Wechselkosten'), value: money(costs, currency) },
  };
}
