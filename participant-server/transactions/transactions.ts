/*
 * Serves the participant's list of orders and transactions, the details of one entry, its
 * confirmation, and the actions on money or shares that came back. Orders and transactions live in
 * separate arrays of the participant but share one list and one details call. Sending again and
 * cancelling don't edit an old attempt: they put a new one in front. Status and record code reads
 * index 0 as the newest, so that order must be kept.
 */
import { file, invalidRequest, message, refusal } from '../answers.ts';
import { displayTexts } from '../participants/display-texts.ts';
import type { SubmittedOrder } from '../participants/orders.ts';
import type { Participant } from '../participants/participants.ts';
import type { Transaction } from '../participants/transactions.ts';
import type { Call, Services } from '../services.ts';
import { day, money, quantity } from '../values.ts';
import { canReceive } from './accounts.ts';
import { recordOfOrder, recordOfTransaction } from './record.ts';
import { orderStatus, transactionStatus, typeName } from './status.ts';

/**
 * The two routes for sending again compare distributionType with their own type; cancelTransfer
 * reads just the transactionId.
 */
interface DistributionRequest {
  transactionId: string;
  accountId: string;
  distributionType: 'PAYMENT' | 'TRANSFER';
}

const mimeType = 'text/plain';

export function register(services: Services): void {
  services.get('transactions', 'library', ({ participant }) => library(participant));
  services.post<{ id: string }>('transactions', 'details', details);
  services.post<DistributionRequest>('transactions', 'payment', (call) => sendAgain(call, 'PAYMENT'));
  services.post<DistributionRequest>('transactions', 'transfer', (call) => sendAgain(call, 'TRANSFER'));
  services.post<DistributionRequest>('transactions', 'cancelTransfer', cancelTransfer);
  services.get('transactions', 'confirmation', ({ query }) => {
    const documentName = `Confirmation ${query.get('documentId')}.txt`;
    // Only a download as attachment returns the file itself; any other request gets its name and
    // type.
    return query.get('downloadType') === 'attachment'
      ? file(documentName, mimeType, 'Your order has been carried out.\n')
      : { documentName, mimeType };
  });
}

function library(participant: Participant) {
  const entries = [
    ...participant.orders.map((order) => entryOfOrder(participant, order)),
    ...participant.transactions.map((transaction) => entryOfTransaction(participant, transaction)),
  ];
  // The flag splits the entries and is then dropped, so the client sees it only through the list
  // an entry is in. Within each list orders stay ahead of transactions.
  const of = (isOpen: boolean) => entries.filter((entry) => entry.isOpen === isOpen).map(({ entry }) => entry);
  return { openTransactions: of(true), completedTransactions: of(false) };
}

function entryOfOrder(participant: Participant, order: SubmittedOrder) {
  const { say } = displayTexts(participant);
  // Taking isOpen out here leaves status and orderStatus to be spread into the entry.
  const { isOpen, ...status } = orderStatus(participant, order);
  const { id, transactionType, shareName, submittedAt, limitPrice, currency } = order;
  // The date is the submission cut back to midnight: 2024-11-05T14:32:10 becomes
  // 2024-11-05T00:00:00, while orderEntryDate keeps the time.
  const entry = {
    id,
    transactionType: { $type: 'NamedType', name: typeName(participant, transactionType) },
    instrument: shareName,
    quantity: quantity(order.quantity, say('shares', 'Aktien')),
    date: submittedAt.replace(/T.*/, 'T00:00:00'),
    orderEntryDate: submittedAt,
    ...status,
    details: limitPrice === null ? [] : [{ label: 'orderEntry.label.LimitPrice', value: money(limitPrice, currency) }],
  };
  return { isOpen, entry };
}

function entryOfTransaction(participant: Participant, transaction: Transaction) {
  const { say } = displayTexts(participant);
  const { isOpen, ...status } = transactionStatus(participant, transaction);
  const { id, type, shareName, date, orderedAt } = transaction;
  const entry = {
    id,
    transactionType: { $type: 'NamedType', name: typeName(participant, type) },
    instrument: shareName,
    quantity: quantity(transaction.quantity, say('shares', 'Aktien')),
    date,
    orderEntryDate: orderedAt,
    ...status,
    details: [],
  };
  return { isOpen, entry };
}

/**
 * Orders are searched first, so an id found there never reaches the transactions. An id in neither
 * array ends in the 404 of transactionOf.
 */
function details({ participant, body }: Call<{ id: string }>) {
  const order = participant.orders.find(({ id }) => id === body.id);
  return order
    ? recordOfOrder(participant, order)
    : recordOfTransaction(participant, transactionOf(participant, body.id));
}

function transactionOf(participant: Participant, id: string): Transaction {
  const transaction = participant.transactions.find((candidate) => candidate.id === id);
  if (!transaction) {
    throw refusal(404, 'NOT_FOUND', 'There is no such transaction.');
  }
  return transaction;
}

/** Only what came back can be sent again, and only to an account that takes it. Nobody counts how often. */
function sendAgain({ participant, body }: Call<DistributionRequest>, type: DistributionRequest['distributionType']) {
  const { say } = displayTexts(participant);
  const transaction = transactionOf(participant, body.transactionId);
  const isPayment = type === 'PAYMENT';
  // All attempts are searched, not just the newest, so an old return still permits sending after a
  // later attempt.
  const isPending = isPayment
    ? transaction.payments.some(({ status }) => status === 'RETURNED')
    : transaction.transfers.some(({ status }) => status === 'REJECTED');
  // A body whose type differs from that of the route gets the same answer as one for which nothing
  // came back.
  if (!isPending || body.distributionType !== type) {
    throw invalidRequest(message(say('Nothing has come back.', 'Es ist nichts zurückgekommen.')));
  }
  if (!canReceive(participant, body.accountId, isPayment ? 'CASH' : 'DEPOT')) {
    throw invalidRequest(message(say('This account can’t be used.', 'Dieses Konto ist nicht verwendbar.')));
  }
  const { accountId } = body;
  if (isPayment) {
    // The returned payment stays behind the new one: RETURNED becomes SENT, RETURNED. The
    // transaction then counts as paid and its pending distribution disappears, unless a rejected
    // transfer remains.
    transaction.payments = [{ at: day(), status: 'SENT', accountId }, ...transaction.payments];
  } else {
    transaction.transfers = [{ at: day(), status: 'PROCESSING', accountId }, ...transaction.transfers];
  }
  return {};
}

function cancelTransfer({ participant, body }: Call<DistributionRequest>) {
  const { say } = displayTexts(participant);
  const transaction = transactionOf(participant, body.transactionId);
  // Unlike sendAgain, this looks at the newest attempt alone, so a transfer that was already sent
  // again or cancelled is refused.
  const [latest] = transaction.transfers;
  if (latest?.status !== 'REJECTED') {
    throw invalidRequest(
      message(say('This transfer can no longer be cancelled.', 'Dieser Übertrag lässt sich nicht mehr abbrechen.')),
    );
  }
  // The copy keeps the account of the rejected attempt and changes just day and status, which
  // moves the transaction to the completed ones.
  transaction.transfers = [{ ...latest, at: day(), status: 'CANCELLED' }, ...transaction.transfers];
  return {};
}
