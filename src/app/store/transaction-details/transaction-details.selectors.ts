/*
 * Derives from the transaction details state what the pages show about payments and transfers: the
 * latest row of each history, the help text, the segments to switch between and the history that
 * is chosen. Everything starts at getState, and the selectors build on one another. Several of
 * them read only index 0 of a history, so they depend on the newest row standing first.
 */
import { createSelector } from '@ngxs/store';
import type { SegmentEntry } from '@app/interaction/display/segment-entry';
import type { HistoryRow } from './history-rows';
import { TransactionDetailsState } from './transaction-details.state';
import { DistributionType } from './transaction-details.types';

export const PaymentHistoryType = { CASH: 'cash', CHECK: 'check' } as const;
export type PaymentHistoryType = (typeof PaymentHistoryType)[keyof typeof PaymentHistoryType];

const { getState } = TransactionDetailsState;

/** The newest event of each kind, the payment first. */
const getLatestTransferAndPaymentHistory = createSelector([getState], ({ paymentHistory, transferHistory }) =>
  [paymentHistory[0], transferHistory[0]].filter((row) => !!row),
);

const getLatestPaymentHistoryType = createSelector([getState], ({ paymentHistory: [latest] }) => {
  // An empty history leaves latest undefined, which also ends here with null. The check narrows
  // the type of the row as well, so that checkEventType can be read from its event.
  if (latest?.data.type !== DistributionType.PAYMENT) {
    return null;
  }
  return latest.data.event.checkEventType ? PaymentHistoryType.CHECK : PaymentHistoryType.CASH;
});

const getIsTransferHistoryAvailable = createSelector([getState], ({ transferHistory }) => transferHistory.length > 0);

/** Names what the participant waits for. */
const getHistoryHelpLabel = createSelector(
  [getIsTransferHistoryAvailable, getLatestPaymentHistoryType],
  (hasTransfers, paymentType) => {
    // Transfers alone give ReceiveShares, and no history at all gives null. With a payment, cash
    // alone gives ReceiveCash; a check, or any payment beside transfers, gives ReceiveProceeds.
    if (!paymentType) {
      return hasTransfers ? 'transactions.tooltip.ReceiveShares' : null;
    }
    return hasTransfers || paymentType === PaymentHistoryType.CHECK
      ? 'transactions.tooltip.ReceiveProceeds'
      : 'transactions.tooltip.ReceiveCash';
  },
);

const getSegmentEntries = createSelector([getLatestTransferAndPaymentHistory], (rows): SegmentEntry[] =>
  rows.map(({ data: { type } }) => ({ value: type, label: `transactions.label.${type}` })),
);

/**
 * Null when nothing is selected yet, and also when the selected kind has no row and therefore no
 * segment.
 */
const getSelectedHistoryTypeSegmentModal = createSelector(
  [getSegmentEntries, getState],
  (entries, { selectedHistoryType }) => entries.find(({ value }) => value === selectedHistoryType) ?? null,
);

/**
 * Anything but PAYMENT, a selection of null included, yields the transfers.
 */
const getSelectedHistory = createSelector([getState], (state): HistoryRow[] =>
  state.selectedHistoryType === DistributionType.PAYMENT ? state.paymentHistory : state.transferHistory,
);

/** What the pages derive from the transaction shown. */
export const TransactionDetailsSelectors = {
  getLatestTransferAndPaymentHistory,
  getLatestPaymentHistoryType,
  getIsTransferHistoryAvailable,
  getHistoryHelpLabel,
  getSegmentEntries,
  getSelectedHistoryTypeSegmentModal,
  getSelectedHistory,
};
