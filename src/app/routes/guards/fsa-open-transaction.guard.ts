/*
 * Refuses the way to "fsa" and queues an alert while the state reports open transactions.
 */
import { inject } from '@angular/core';
import type { CanActivateFn } from '@angular/router';
import { StateToken, Store } from '@ngxs/store';
import { MessageSeverity } from '@app/base/enums';
import { AlertQueue } from '@app/server/actions/alert.actions';

const FSA_ENTRY_DETAILS_STATE = new StateToken<
  { details?: { hasOpenTransactions?: boolean | null } | null } | undefined
>('fsaEntryDetails');

/** The tax allowance can't be changed while a transaction is open that counts on it. */
export const FsaOpenTransactionGuard: CanActivateFn = () => {
  const store = inject(Store);
  // A missing slice, missing details and a null answer all count as no open transaction, so the
  // visitor gets in.
  if (!store.selectSnapshot(FSA_ENTRY_DETAILS_STATE)?.details?.hasOpenTransactions) {
    return true;
  }
  store.dispatch(
    new AlertQueue({
      id: 'fsa-openTransaction-alert',
      headerNlsKey: 'global.error.GenericAlertHeader',
      message: 'germanTax.error.OpenTransaction',
      actions: [{ textKey: 'global.button.Ok', action: 'dismiss' }],
      alertLevel: MessageSeverity.ERROR,
    }),
  );
  // Plain `false` without a redirect keeps the visitor on the present page, where the alert
  // explains the refusal.
  return false;
};
