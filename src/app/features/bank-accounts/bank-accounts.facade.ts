import { inject, Injectable } from '@angular/core';
import { Store } from '@ngxs/store';
import { combineLatest, debounceTime, map } from 'rxjs';
import { AccountType } from '@app/base/enums';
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
import { FsaEntryDetailsState } from '@app/store/fsa/fsa-entry-details.state';
import { FsaRefreshDetails, FsaRequestFsaEntryDetails } from '@app/store/fsa/fsa.actions';
import { LoadingService } from '@app/ui/loading/loading.service';

/** The accounts that receive the participant's money and shares, and what can be done with them. */
@Injectable({ providedIn: 'root' })
export class BankAccountsFacade {
  private readonly store = inject(Store);
  private readonly loadingService = inject(LoadingService);

  /** The changes of one action reach the page together. */
  readonly viewState$ = combineLatest({
    cashAccounts: this.store.select(BankAccountsState.getCashAccounts),
    brokerageAccounts: this.store.select(BankAccountsState.getBrokerageAccounts),
    areAccountsLoading: this.store.select(BankAccountsState.isLoading),
    haveAccountsFailed: this.store.select(BankAccountsState.getFailed),
    isFsaLoading: this.store.select(FsaEntryDetailsState.isLoading),
    hasFsaFailed: this.store.select(FsaEntryDetailsState.getFailed),
    fsaDetails: this.store.select(FsaEntryDetailsState.getFsaDetail),
    isFsaEmptyState: this.store.select(FsaEntryDetailsState.isFsaEmptyState),
    canAddFsa: this.store.select(FsaEntryDetailsState.canAddFsa),
    isParticipantFsaEligible: this.store.select(FsaEntryDetailsState.isParticipantFsaEligible),
    isFsaWithinBlockingDuration: this.store.select(FsaEntryDetailsState.isFsaWithinBlockingDuration),
    isFsaDeadlineApproaching: this.store.select(FsaEntryDetailsState.isFsaDeadlineApproaching),
    fsaAllowedSubmissionEndDate: this.store.select(FsaEntryDetailsState.fsaAllowedSubmissionEndDate),
    fsaAllowedSubmissionStartDate: this.store.select(FsaEntryDetailsState.fsaAllowedSubmissionStartDate),
  }).pipe(
    debounceTime(0),
    map((state) => ({
      ...state,
      pageLoading: state.areAccountsLoading || state.isFsaLoading,
      pageLoadingFailed: state.haveAccountsFailed || state.hasFsaFailed,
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
  refreshTaxAllowance(): void {
    this.store.dispatch(new FsaRefreshDetails());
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
