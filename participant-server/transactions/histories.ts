/*
 * Turns the steps of a transaction into the events shown for its money and its shares, and works
 * out its amounts. Payment and transfer steps are mapped separately, each in stored order, with
 * texts in the participant's language. Gross value, fee and net value build on each other, and
 * each payment event shows the net value.
 */
import { displayTexts } from '../participants/display-texts.ts';
import type { Participant } from '../participants/participants.ts';
import type { PaymentStep, Transaction, TransferStep } from '../participants/transactions.ts';
import { money, open } from '../values.ts';
import { accountWithId } from './accounts.ts';

/** Every step of the money and of the shares on their way. */
export function histories(participant: Participant, transaction: Transaction) {
  const { payments, transfers } = transaction;
  // A transaction without steps of a kind gets null for that history, not an empty one.
  return {
    paymentHistory: payments.length
      ? { payments: [{ events: payments.map((step) => paymentEvent(participant, transaction, step)) }] }
      : null,
    transferHistory: transfers.length ? { events: transfers.map((step) => transferEvent(participant, step)) } : null,
  };
}

function paymentEvent(participant: Participant, transaction: Transaction, step: PaymentStep) {
  const { say } = displayTexts(participant);
  const titles = {
    SENT: say('Payment sent', 'Zahlung gesendet'),
    PAID: say('Check cashed', 'Scheck eingelöst'),
    RETURNED: say('Payment returned', 'Zahlung zurückgekommen'),
    CANCELLED: say('Payment cancelled', 'Zahlung abgebrochen'),
  };
  // The issue of a check has its own title whatever the status; otherwise the status picks it. A
  // step with any check event also shows the delivery address, and the account appears only where
  // the step names one.
  return {
    title: step.check === 'ISSUE' ? say('Check sent', 'Scheck versandt') : titles[step.status],
    valueDate: { value: step.at },
    status: step.status,
    checkEventType: step.check ?? null,
    amount: { name: say('Amount', 'Betrag'), value: money(netValue(transaction), transaction.currency) },
    comments: step.status === 'RETURNED' ? { name: say('Reason', 'Grund'), value: closedAccount(participant) } : null,
    account: step.accountId
      ? { name: say('Account', 'Konto'), value: accountWithId(participant, step.accountId) }
      : null,
    deliveryAddress: step.check
      ? { name: say('Delivery address', 'Zustelladresse'), value: addressOf(participant) }
      : null,
    participantName: { value: nameOf(participant) },
    jointHolderName: null,
  };
}

function transferEvent(participant: Participant, step: TransferStep) {
  const { say } = displayTexts(participant);
  const titles = {
    PROCESSING: say('Transfer begun', 'Übertrag begonnen'),
    SETTLED: say('Shares delivered', 'Aktien geliefert'),
    REJECTED: say('Transfer rejected', 'Übertrag abgelehnt'),
    CANCELLED: say('Transfer cancelled', 'Übertrag abgebrochen'),
  };
  // Only a rejected transfer explains itself with a label and a reason; for the other states both
  // are null.
  return {
    title: titles[step.status],
    date: step.at,
    status: step.status,
    label:
      step.status === 'REJECTED' ? say('Your broker sent the shares back.', 'Ihr Broker sandte sie zurück.') : null,
    reason: step.status === 'REJECTED' ? { name: say('Reason', 'Grund'), value: closedAccount(participant) } : null,
    account: { name: say('Brokerage account', 'Depot'), value: accountWithId(participant, step.accountId) },
  };
}

function closedAccount(participant: Participant): string {
  return displayTexts(participant).say('Account closed', 'Konto geschlossen');
}

/**
 * Rounds to two decimals: 3 shares at 33.333 make 99.999, which becomes 100.
 */
const inCents = (amount: number) => Math.round(amount * 100) / 100;
const paysMoney = ({ payments }: Transaction) => payments.length > 0;

export function grossValue({ quantity, price }: Transaction): number {
  return inCents(quantity * price);
}

export function fee(transaction: Transaction): number {
  // One percent of the gross value, charged only where money is paid out and never on dividends. A
  // gross value of 1234.56 gives 12.3456, rounded to 12.35.
  return transaction.type === 'DIVIDEND' || !paysMoney(transaction) ? 0 : inCents(grossValue(transaction) * 0.01);
}

export function netValue(transaction: Transaction): number {
  // Subtracts the rounded fee, so the amounts shown add up: 1234.56 less 12.35 is 1222.21.
  return inCents(grossValue(transaction) - fee(transaction));
}

export const nameOf = ({ firstName, lastName }: Participant) => ({
  $type: 'PersonName',
  firstName: open(firstName),
  lastName: open(lastName),
});

/**
 * Only the country code comes from the participant; street, city and country name are the same for
 * everyone.
 */
export const addressOf = ({ country }: Participant) => ({
  $type: 'PostalAddress',
  street: ['Rheingasse 14'],
  city: 'Basel',
  postalCode: '4058',
  country: { code: country, name: 'Switzerland' },
});
