/*
 * Builds the detailed record of a single entry, with one builder for submitted orders and one for
 * transactions. Both share an outline of type, quantity, status and summary; an order adds its
 * allocations, a transaction its papers, histories and whatever came back. Payments and transfers
 * are read at index 0, where transactions.ts puts the newest, so older attempts affect neither the
 * destinations nor the pending distributions. Texts are chosen for the participant while the
 * record is built, and the builders themselves store nothing.
 */
import { message } from '../answers.ts';
import { displayTexts } from '../participants/display-texts.ts';
import type { SubmittedOrder } from '../participants/orders.ts';
import type { Participant } from '../participants/participants.ts';
import type { Transaction } from '../participants/transactions.ts';
import { shareOf } from '../participants/valuation.ts';
import { money, quantity } from '../values.ts';
import { accountsOfType, accountWithId } from './accounts.ts';
import { addressOf, fee, grossValue, histories, nameOf, netValue } from './histories.ts';
import { orderStatus, transactionStatus, typeName } from './status.ts';

/** An order that was submitted and not executed yet. */
export function recordOfOrder(participant: Participant, order: SubmittedOrder) {
  const { say } = displayTexts(participant);
  // The cash account goes first and the depot account stands in when there is none. If the lookup
  // yields nothing, the row for the proceeds is left out.
  const account = accountWithId(participant, order.cashAccountId ?? order.depotAccountId);
  const amount = (value: number) => money(value, order.currency);
  // The limit price is given with the share's own precision, while the totals keep the default of
  // money, 100.
  const { precision } = shareOf(participant, order.shareId);
  return {
    id: order.id,
    transactionType: { $type: 'NamedType', name: typeName(participant, order.transactionType) },
    quantity: quantity(order.quantity, say('shares', 'Aktien')),
    ...withoutFlag(orderStatus(participant, order)),
    orderEntryDate: order.submittedAt,
    cancellable: order.status === 'SENT',
    financialInstitution: institution(participant),
    tradeItems: allocations(participant, order),
    summaryInfo: {
      details: [
        { name: say('Share', 'Aktie'), value: order.shareName },
        ...(order.limitPrice === null
          ? []
          : [{ name: say('Limit price', 'Limitpreis'), value: money(order.limitPrice, order.currency, precision) }]),
        ...(account ? [{ name: say('Proceeds go to', 'Erlös geht an'), value: account }] : []),
      ],
      totals: [
        { name: say('Gross value', 'Bruttowert'), value: amount(order.grossValue) },
        {
          name: say('Estimated net value', 'Geschätzter Nettowert'),
          value: amount(order.netValue),
          description: say('After costs and taxes', 'Nach Kosten und Steuern'),
        },
      ],
    },
  };
}

/**
 * The totals depend on what was moved. Payments give gross value, fee and net value; transfers
 * without a payment give just the value of the shares; with neither, the list is empty. A
 * transaction that has both is treated as one with payments. Paper ids are prefixed with that of
 * the transaction, so paper 2 of T7 becomes T7-2.
 */
export function recordOfTransaction(participant: Participant, transaction: Transaction) {
  const { say } = displayTexts(participant);
  const { payments, transfers, currency } = transaction;
  const line = (name: string, value: number) => ({ name, value: money(value, currency), description: null });
  // With a fee of zero its line is dropped, which leaves two totals instead of three.
  const hasFee = fee(transaction) > 0;
  return {
    id: transaction.id,
    transactionType: { $type: 'NamedType', name: typeName(participant, transaction.type) },
    quantity: quantity(transaction.quantity, say('shares', 'Aktien')),
    ...withoutFlag(transactionStatus(participant, transaction)),
    orderEntryDate: transaction.orderedAt,
    cancellable: false,
    paymentInstruction: transaction.awaitsPayment ? paymentInstruction(participant, transaction) : null,
    financialInstitution: institution(participant),
    pendingDistributions: pendingDistributions(participant, transaction),
    orderConfirmations: transaction.papers.map(({ id, type, name, language }) => ({
      id: `${transaction.id}-${id}`,
      name,
      documentType: type,
      language: { code: language, nativeName: language === 'de' ? 'Deutsch' : 'English' },
    })),
    ...histories(participant, transaction),
    tradeItems: null,
    orderResponses: transaction.type === 'EXERCISE_AND_SELL' ? executions(participant, transaction) : null,
    summaryInfo: {
      details: [
        { name: say('Share', 'Aktie'), value: transaction.shareName },
        ...destinations(participant, transaction),
      ],
      totals: payments.length
        ? [
            line(say('Gross value', 'Bruttowert'), grossValue(transaction)),
            ...(hasFee ? [line(say('Brokerage fee', 'Courtage'), fee(transaction))] : []),
            line(say('Net value', 'Nettowert'), netValue(transaction)),
          ]
        : transfers.length
          ? [line(say('Value of the shares', 'Wert der Aktien'), grossValue(transaction))]
          : [],
    },
  };
}

/**
 * The status functions also return isOpen, which the library needs for sorting. Spreading their
 * result directly would carry that flag into the record, so just the two texts are picked out.
 */
function withoutFlag({ status, orderStatus: text }: { status: string; orderStatus: string }) {
  return { status, orderStatus: text };
}

function institution(participant: Participant) {
  const { say } = displayTexts(participant);
  return {
    footnote: say(
      'Orders are carried out by Talvor Securities AG, Zurich.',
      'Aufträge führt die Talvor Securities AG, Zürich, aus.',
    ),
  };
}

/**
 * Gives one row for the newest payment and one for the newest transfer, leaving out whichever
 * doesn't exist. A payment without an account id shows the participant's address instead of an
 * account.
 */
function destinations(participant: Participant, { payments, transfers }: Transaction) {
  const { say } = displayTexts(participant);
  const [payment, transfer] = [payments[0], transfers[0]];
  // The type and the user name follow the spread, so they win over fields of the same name in the
  // address.
  const address = { ...addressOf(participant), $type: 'UserAddress', userName: nameOf(participant) };
  return [
    ...(payment
      ? [
          {
            name: say('Money sent to', 'Geld gesendet an'),
            value: payment.accountId ? accountWithId(participant, payment.accountId) : address,
          },
        ]
      : []),
    ...(transfer
      ? [{ name: say('Shares sent to', 'Aktien gesendet an'), value: accountWithId(participant, transfer.accountId) }]
      : []),
  ];
}

/** Money or shares that came back. */
function pendingDistributions(participant: Participant, transaction: Transaction) {
  const { say } = displayTexts(participant);
  const [payment, transfer] = [transaction.payments[0], transaction.transfers[0]];
  // A returned payment takes precedence: if the transfer was rejected as well, only the payment is
  // reported.
  const isPayment = payment?.status === 'RETURNED';
  // Past this check a case that is no payment must have a rejected transfer, which is why its
  // accountId can be read below without another test.
  if (!isPayment && transfer?.status !== 'REJECTED') {
    return [];
  }
  const reason = isPayment
    ? say(
        'Your bank returned the payment because the account is closed.',
        'Ihre Bank hat die Zahlung zurückgesandt, weil das Konto geschlossen ist.',
      )
    : say('Your broker rejected the shares.', 'Ihr Broker hat die Aktien abgelehnt.');
  // The accounts offered match what sendAgain accepts: CASH for a payment, DEPOT for a transfer.
  // Cancelling is offered for transfers alone, because cancelTransfer looks at nothing else. The
  // invalid account is the one of the newest attempt.
  return [
    {
      type: isPayment ? 'PAYMENT' : 'TRANSFER',
      transactionId: transaction.id,
      accounts: { entries: accountsOfType(participant, isPayment ? 'CASH' : 'DEPOT'), allowNew: true },
      showEditOption: true,
      showCancelOption: !isPayment,
      latestBankAccount: accountWithId(participant, transaction.newAccountId),
      invalidBankAccount: { id: isPayment ? payment.accountId : transfer.accountId },
      messages: { entries: [message(reason)] },
    },
  ];
}

function paymentInstruction(participant: Participant, { id, quantity: count }: Transaction) {
  const { say } = displayTexts(participant);
  // The marks between the hashes repeat the names of the two fields below, in both languages.
  // Renaming a field means changing both texts too.
  const content = say(
    '<p>Please transfer the amount to Talvor Securities AG within ten days.</p>##AMOUNT## ##REFERENCE##',
    '<p>Bitte überweisen Sie den Betrag innert zehn Tagen an die Talvor Securities AG.</p>##AMOUNT## ##REFERENCE##',
  );
  const field = (name: string, label: string, value: unknown) => ({
    $type: 'FieldOfString',
    name,
    label,
    value,
    visible: true,
  });
  return {
    sections: {
      PAYMENT: {
        mode: 'SEQUENTIAL',
        content,
        fields: [
          field('AMOUNT', say('Amount', 'Betrag'), money(count * 62.1, 'CHF')),
          field('REFERENCE', say('Reference', 'Referenz'), id),
        ],
      },
    },
  };
}

/**
 * Each attributeName has to equal a key of the table's entries. Passing false keeps a column in
 * the data but marks it as not visible, as for the award id.
 */
const column = (attributeName: string, displayName: string, visible = true) => ({
  attributeName,
  displayName,
  visible,
});

function allocations(participant: Participant, order: SubmittedOrder) {
  const { say } = displayTexts(participant);
  const { awards, plans } = participant.holdings;
  return {
    tableMetaData: {
      columns: [
        column('PLAN', say('Plan', 'Plan')),
        column('AWARDED', say('Allocated on', 'Zugeteilt am')),
        column('QUANTITY', say('Quantity', 'Anzahl')),
        column('AWARD', 'Award', false),
      ],
    },
    entries: order.allocations.map(({ awardId, quantity: count }) => {
      // The plan is reached through the award. If the award is unknown, its planId is undefined,
      // no plan matches, and the name falls back to the one stored in the order; the allocation
      // date then stays undefined.
      const award = awards.find(({ id }) => id === awardId);
      const plan = plans.find(({ id }) => id === award?.planId);
      return { PLAN: plan?.name ?? order.planName, AWARDED: award?.awardedOn, QUANTITY: count, AWARD: awardId };
    }),
  };
}

/** The order was executed in two parts. */
function executions(participant: Participant, { quantity: count, price, currency, date }: Transaction) {
  const { say } = displayTexts(participant);
  // Rounding up gives the odd share to the first part, and subtracting gives the second the rest,
  // so the two always add up: 7 becomes 4 and 3, and 1 becomes 1 and 0. Both rows carry the same
  // date and price.
  const first = Math.ceil(count / 2);
  return {
    metaData: {
      columns: [
        column('DATE', say('Executed on', 'Ausgeführt am')),
        column('QUANTITY', say('Quantity', 'Anzahl')),
        column('PRICE', say('Price', 'Preis')),
      ],
    },
    entries: [first, count - first].map((part) => ({ DATE: date, QUANTITY: part, PRICE: money(price, currency) })),
  };
}
