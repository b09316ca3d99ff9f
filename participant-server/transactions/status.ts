/*
 * Turns the state of orders and transactions into the words and status codes that the client gets.
 * The isOpen flag returned along with them decides in which of its two lists the library puts an
 * entry. Nothing is stored, so a status follows the data at each call.
 */
import { displayTexts } from '../participants/display-texts.ts';
import type { SubmittedOrder } from '../participants/orders.ts';
import type { Participant } from '../participants/participants.ts';
import type { Transaction, TransactionType } from '../participants/transactions.ts';

/**
 * A fixed pair, so that it can be spread into say, which takes English first.
 */
type Words = [en: string, de: string];

/**
 * The Record type makes a new transaction type fail to compile until it has its words here.
 */
const typeNames: Record<TransactionType, Words> = {
  SELL: ['Sell shares', 'Aktien verkaufen'],
  EXERCISE_AND_SELL: ['Exercise and sell', 'Ausüben und verkaufen'],
  EXERCISE_AND_HOLD: ['Exercise and hold', 'Ausüben und halten'],
  TRANSFER: ['Transfer shares', 'Aktien übertragen'],
  PURCHASE: ['Share purchase', 'Aktienkauf'],
  DIVIDEND: ['Dividend', 'Dividende'],
};

export function typeName(participant: Participant, type: TransactionType): string {
  return displayTexts(participant).say(...typeNames[type]);
}

export function orderStatus(participant: Participant, { status }: SubmittedOrder) {
  const { say } = displayTexts(participant);
  // Every status other than SENT counts as cancelled.
  return status === 'SENT'
    ? { isOpen: true, status: 'PENDING', orderStatus: say('Sent to market', 'An die Börse gesendet') }
    : { isOpen: false, status: 'CANCELLED', orderStatus: say('Cancelled', 'Storniert') };
}

/** What happened last decides. */
export function transactionStatus(participant: Participant, { payments, transfers, awaitsPayment }: Transaction) {
  const { say } = displayTexts(participant);
  // Index 0 is the newest attempt: payments of SENT, then RETURNED read as SENT and end as PAID.
  const [payment, transfer] = [payments[0]?.status, transfers[0]?.status];
  const state = (isOpen: boolean, status: string, ...words: Words) => ({ isOpen, status, orderStatus: say(...words) });
  if (awaitsPayment) {
    return state(true, 'Pending', 'Waiting for your payment', 'Wartet auf Ihre Zahlung');
  }
  if (payment === 'RETURNED') {
    return state(true, 'ERROR', 'Payment returned', 'Zahlung zurückgekommen');
  }
  // The checks on transfers come before the final fallback, so a rejected, cancelled or moving
  // transfer hides a payment that went well.
  if (transfer === 'REJECTED') {
    return state(true, 'ERROR', 'Transfer failed', 'Übertrag gescheitert');
  }
  if (transfer === 'CANCELLED') {
    return state(false, 'CANCELLED', 'Transfer cancelled', 'Übertrag abgebrochen');
  }
  if (transfer === 'PROCESSING') {
    return state(true, 'PENDING', 'Shares on their way', 'Aktien unterwegs');
  }
  return payment
    ? state(false, 'PAID', 'Payment sent', 'Zahlung gesendet')
    : state(false, 'SETTLED', 'Settled', 'Abgewickelt');
}
