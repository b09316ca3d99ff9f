import type { AlertAction, AlertConfig } from '@app/server/actions/alert.actions';
import { GO_TO_ACCOUNTS, GO_TO_NEXT_STEP } from './tav-election-flow.state';
import type { TaxWithholdingMethod } from './tav-election.types';

const addAccount: AlertAction = { action: GO_TO_ACCOUNTS, textKey: 'tavElections.button.MissingAccountAdd' };
const goOn: AlertAction = {
  action: GO_TO_NEXT_STEP,
  textKey: 'tavElections.button.MissingAccountWithCheckContinue',
};
const cancel: AlertAction = { action: 'dismiss', textKey: 'tavElections.button.MissingAccountCancel' };

/** Asks for the accounts that the method needs; null when they are all there. */
export function getMissingAccountAlert(
  { missingCashAccount, missingDepotAccount }: TaxWithholdingMethod,
  allowsCheck: boolean,
): AlertConfig | null {
  if (missingCashAccount && missingDepotAccount) {
    return {
      id: 'missing-cash-depot-account-alert',
      headerNlsKey: 'tavElections.title.MissingAccount',
      message: 'tavElections.title.MissingAccountSubtitle',
      actions: [addAccount, cancel],
    };
  }
  if (missingCashAccount && allowsCheck) {
    return {
      id: 'missing-cash-account-check-enabled-alert',
      headerNlsKey: 'tavElections.title.MissingCashAccount',
      message: 'tavElections.text.MissingAccountWithCheck',
      actions: [addAccount, goOn, cancel],
    };
  }
  if (missingCashAccount) {
    return {
      id: 'missing-cash-account-alert',
      headerNlsKey: 'tavElections.title.MissingCashAccount',
      message: 'tavElections.title.MissingCashAccountSubtitle',
      actions: [addAccount, cancel],
    };
  }
  if (missingDepotAccount) {
    return {
      id: 'missing-depot-account-alert',
      headerNlsKey: 'tavElections.title.MissingDepotAccount',
      message: 'tavElections.title.MissingDepotAccountSubtitle',
      actions: [addAccount, cancel],
    };
  }
  return null;
}
