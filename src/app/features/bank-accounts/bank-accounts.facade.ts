import { inject, Injectable } from '@angular/core';
import { createModelSelector, Store } from '@ngxs/store';
import { map } from 'rxjs';
import { AccountType } from '@app/base/enums';
import { LoadingService } from '@app/interaction/loading/loading.service';
import type { BankAccount } from '@app/store/bank-accounts/bank-account';
import {
  BankAccountsConfirmAccountDeletion,
  BankAccountsFetch,
  BankAccountsSetDefaultAccount,
  BankAccountsStartBrokerageAccountEntry,
  BankAccountsStartCashAccountEntry,
  BankAccountsStartFsaEntry,
} from '@app/store/bank-accounts/bank-accounts.actions';
import { BankAccountsState } from '@app/store/bank-accounts/bank-accounts.state';
import {
  FsaEntryDetailsState,
  FsaRefreshDetails,
  FsaRequestFsaEntryDetails,
} from '@app/store/fsa/fsa-entry-details.state';

const getAccounts = createModelSelector({
  cashAccounts: BankAccountsState.getCashAccounts,
  brokerageAccounts: BankAccountsState.getBrokerageAccounts,
  areAccountsLoading: BankAccountsState.isLoading,
  haveAccountsFailed: BankAccountsState.getFailed,
  isFsaLoading: FsaEntryDetailsState.isLoading,
  hasFsaFailed: FsaEntryDetailsState.getFailed,
  isFsaLocked: FsaEntryDetailsState.hasOpenTransactions,
  fsaDetails: FsaEntryDetailsState.getFsaDetail,
  isFsaEmptyState: FsaEntryDetailsState.isFsaEmptyState,
  canAddFsa: FsaEntryDetailsState.canAddFsa,
  isParticipantFsaEligible: FsaEntryDetailsState.isParticipantFsaEligible,
  isFsaWithinBlockingDuration: FsaEntryDetailsState.isFsaWithinBlockingDuration,
  isFsaDeadlineApproaching: FsaEntryDetailsState.isFsaDeadlineApproaching,
  fsaAllowedSubmissionEndDate: FsaEntryDetailsState.fsaAllowedSubmissionEndDate,
  fsaAllowedSubmissionStartDate: FsaEntryDetailsState.fsaAllowedSubmissionStartDate,
});

/** The accounts that receive the participant's money and shares, and what can be done with them. */
@Injectable({ providedIn: 'root' })
export class BankAccountsFacade {
  private readonly store = inject(Store);
  private readonly loadingService = inject(LoadingService);

  readonly viewState$ = this.store.select(getAccounts).pipe(
    map((state) => ({
      ...state,
      // A locked allowance stays locked until an answer says otherwise, so the page can stay too.
      pageLoading: state.areAccountsLoading || (state.isFsaLoading && !state.isFsaLocked),
      pageLoadingFailed: state.haveAccountsFailed || (state.hasFsaFailed && !state.isFsaLocked),
      noData: !state.cashAccounts?.length && !state.brokerageAccounts?.length && !state.fsaDetails?.fsaInfo,
      isSingleCashAccount: state.cashAccounts?.length === 1,
      isSingleBrokerageAccount: state.brokerageAccounts?.length === 1,
    })),
  );

  constructor() {
    this.store.dispatch(new BankAccountsFetch());
    this.store.dispatch(new FsaRequestFsaEntryDetails());
  }

  /** The market may have carried out the transaction that locked the allowance. */
  refreshLockedTaxAllowance(): void {
    if (this.store.selectSnapshot(FsaEntryDetailsState.hasOpenTransactions)) {
      this.store.dispatch(new FsaRefreshDetails());
    }
  }

  startNewAccount(accountType: AccountType): void {
    this.startEntry(accountType);
  }

  startChangeAccount({ accountType, id }: BankAccount): void {
    this.startEntry(accountType, id);
  }

  startFsaFlow(): void {
    this.loadingService.dispatch(new BankAccountsStartFsaEntry());
  }

  setDefaultAccount(account: BankAccount): void {
    this.loadingService.dispatch(new BankAccountsSetDefaultAccount(account));
  }

  deleteAccountWithConfirmation(account: BankAccount): void {
    this.store.dispatch(new BankAccountsConfirmAccountDeletion(account));
  }

  private startEntry(accountType: AccountType | undefined, id?: string): void {
    const entries = {
      [AccountType.CASH]: BankAccountsStartCashAccountEntry,
      [AccountType.DEPOT]: BankAccountsStartBrokerageAccountEntry,
    };
    const entry = accountType && entries[accountType];
    if (entry) {
      this.loadingService.dispatch(new entry(id));
    }
  }
}
