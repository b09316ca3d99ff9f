import type { AlertConfig } from '@app/server/actions/alert.actions';
import type { PendingDistribution } from './transaction-details.types';

/** What the buttons of the alerts below answer. */
export const DistributionAlertAction = {
  SELECT_ACCOUNT: 'pending-distribution-select-account',
  CHANGE_PAYMENT_METHOD: 'pending-payment-change-method',
  CHANGE_TRANSFER_METHOD: 'pending-transfer-change-method',
  CANCEL_TRANSFER: 'cancel-pending-transfer',
  KEEP_TRANSFER: 'dismiss-cancel-pending-transaction-alert',
} as const;

const apology = { headerNlsKey: 'global.error.GenericAlertHeader' };

/** One alert for each reason why the account can't be used; an account without a list of reasons is asked about. */
export function accountSelectionAlerts(
  pendingDistribution: PendingDistribution,
  selectedAccountId: string,
  message: string,
): AlertConfig[] {
  const account = pendingDistribution.accounts?.entries?.find(({ id }) => id === selectedAccountId);
  const reasons = account?.messages?.entries;
  return reasons
    ? reasons.map(({ text }, index) => ({
        id: `invalid-account-alert-${index}`,
        ...apology,
        message: text,
        actions: [{ textKey: 'global.button.Ok', action: 'cancel' }],
      }))
    : [confirmAccountAlert(pendingDistribution, message)];
}

function confirmAccountAlert({ pendingPayment }: PendingDistribution, message: string): AlertConfig {
  return {
    id: 'confirm-select-account-alert',
    headerNlsKey: pendingPayment ? 'transactions.title.RetryPayment' : 'transactions.title.RetryTransfer',
    message,
    actions: [
      {
        textKey: pendingPayment ? 'transactions.button.RetryPayment' : 'transactions.button.RetryTransfer',
        action: DistributionAlertAction.SELECT_ACCOUNT,
      },
      {
        textKey: 'transactions.button.ChangeMethod',
        action: pendingPayment
          ? DistributionAlertAction.CHANGE_PAYMENT_METHOD
          : DistributionAlertAction.CHANGE_TRANSFER_METHOD,
      },
    ],
  };
}

export const cancelTransferAlert: AlertConfig = {
  id: 'cancel-pending-transfer-alert',
  headerNlsKey: 'transactions.title.CancelAlert',
  actions: [
    { textKey: 'global.label.Yes', action: DistributionAlertAction.CANCEL_TRANSFER },
    { textKey: 'global.label.No', action: DistributionAlertAction.KEEP_TRANSFER },
  ],
};
