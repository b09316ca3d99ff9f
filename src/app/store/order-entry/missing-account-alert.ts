import type { AlertAction, AlertConfig } from '@app/server/actions/alert.actions';
import type { TradeGroup } from './trade-groups';

export const GO_TO_ACCOUNTS = 'order-entry-go-to-accounts';
export const GO_TO_NEXT_STEP = 'order-entry-go-to-next-Step';

/** Asks for the accounts that the proceeds of the group would go to. */
export function missingAccountAlert(group: TradeGroup): AlertConfig {
  const { missingCashAccount: cash, missingDepotAccount: depot, checkPaymentInfo } = group;
  const actions: AlertAction[] = [
    {
      textKey: cash && depot ? 'orderEntry.button.AddAccounts' : 'orderEntry.button.AddAccount',
      action: GO_TO_ACCOUNTS,
    },
    { textKey: 'global.button.Cancel', action: 'dismiss' },
  ];
  if (cash && !depot && checkPaymentInfo?.supported) {
    actions.splice(1, 0, { textKey: 'orderEntry.button.MissingAccountWithCheckContinue', action: GO_TO_NEXT_STEP });
  }
  const missing = cash && depot ? 'Account' : cash ? 'BankAccount' : 'DepotAccount';
  return {
    id: 'missing-account-handling',
    headerNlsKey: `orderEntry.title.Missing${missing}`,
    subheader: 'orderEntry.text.MissingAccount',
    actions,
  };
}
