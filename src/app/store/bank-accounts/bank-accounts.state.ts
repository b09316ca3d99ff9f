import { inject, Injectable } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { Action, Selector, State, Store, type StateContext } from '@ngxs/store';
import { pipe, tap, type Observable } from 'rxjs';
import { FeatureFlags } from '@app/base/settings/build-config';
import type { ServerMessage } from '@app/base/types';
import type { AlertConfig } from '@app/server/actions/alert.actions';
import { CapabilityName } from '@app/server/session/capabilities.actions';
import { handleChangeErrors } from '@app/server/errors/handle-change-errors';
import { loadInto, type LoadableModel } from '@app/server/errors/load-into';
import { CapabilitiesState } from '@app/server/session/capabilities.state';
import { WebApiService } from '@app/server/web-api/web-api.service';
import { injectQuestions } from '@app/interaction/alert/questions';
import { LastingChanges } from '@app/interaction/lasting-changes/lasting-changes';
import { LoadingService } from '@app/interaction/loading/loading.service';
import { ReloadableState } from '@app/interaction/loading/reloadable-state';
import { NavigationService } from '@app/interaction/navigation/navigation.service';
import { PageTransition, PageTransitionAnimation } from '@app/interaction/navigation/page-transition';
import { TransactionDetailsRefresh } from '../transaction-details/transaction-details.actions';
import { accountRefreshes } from './account-refreshes';
import { toAccountListItem, type BankAccount } from './bank-account';
import {
  BankAccountsConfirmAccountDeletion,
  BankAccountsDeleteAccount,
  BankAccountsDeleteAccountCompleted,
  BankAccountsFetch,
  BankAccountsRefresh,
  BankAccountsSetDefaultAccount,
  BankAccountsStartBrokerageAccountEntry,
  BankAccountsStartCashAccountEntry,
  BankAccountsStartFsaEntry,
} from './bank-accounts.actions';

export interface BankAccountsStateModel extends LoadableModel {
  /** None before the first answer. */
  cashAccounts: BankAccount[] | null;
  brokerageAccounts: BankAccount[] | null;
}

type BankAccountsContext = StateContext<BankAccountsStateModel>;
type AccountLists = Partial<Pick<BankAccountsStateModel, 'cashAccounts' | 'brokerageAccounts'>>;

const CONTROLLER = 'bankAccounts';
const DELETION_CONFIRMED = 'delete-account-confirmed';

/** The accounts that receive the participant's money and shares. */
@State<BankAccountsStateModel>({
  name: 'bankAccounts',
  defaults: { cashAccounts: null, brokerageAccounts: null, isLoading: false, failed: false },
})
@Injectable()
export class BankAccountsState extends ReloadableState<BankAccountsStateModel> {
  private readonly store = inject(Store);
  private readonly webApi = inject(WebApiService);
  private readonly lastingChanges = inject(LastingChanges);
  private readonly navigationService = inject(NavigationService);
  private readonly loadingService = inject(LoadingService);
  private readonly translateService = inject(TranslateService);
  private readonly questions = injectQuestions();

  @Selector()
  static getCashAccounts({ cashAccounts }: BankAccountsStateModel): BankAccount[] | null {
    return cashAccounts;
  }

  @Selector()
  static getBrokerageAccounts({ brokerageAccounts }: BankAccountsStateModel): BankAccount[] | null {
    return brokerageAccounts;
  }

  @Selector()
  static getFailed({ failed }: BankAccountsStateModel): boolean {
    return failed;
  }

  @Selector()
  static isLoading({ isLoading }: BankAccountsStateModel): boolean {
    return isLoading;
  }

  @Action(BankAccountsFetch)
  fetchBankAccounts(context: BankAccountsContext): Observable<unknown> {
    return this.webApi.get<AccountLists>(CONTROLLER, 'list').pipe(
      loadInto(this, context, ({ cashAccounts, brokerageAccounts }) => ({
        cashAccounts: cashAccounts ?? [],
        brokerageAccounts: brokerageAccounts ?? [],
      })),
    );
  }

  protected loadAgain(context: BankAccountsContext): Observable<unknown> {
    return context.dispatch(new BankAccountsFetch());
  }

  @Action(BankAccountsRefresh)
  refreshBankAccounts(context: BankAccountsContext): Observable<unknown> | void {
    const { cashAccounts, brokerageAccounts } = context.getState();
    return cashAccounts || brokerageAccounts ? context.dispatch(new BankAccountsFetch()) : undefined;
  }

  @Action(BankAccountsStartCashAccountEntry)
  startCashAccountEntry(_: BankAccountsContext, { accountId }: BankAccountsStartCashAccountEntry): Promise<unknown> {
    const isCapable = this.store.selectSnapshot(CapabilitiesState.isCapabilityEnabled)(CapabilityName.CASH_ACCOUNTS);
    const isLegacy = FeatureFlags.LegacyCashAccountFlow && !isCapable;
    return this.openWizard(isLegacy ? '/legacy-cash-account' : '/cash-account', { accountId });
  }

  @Action(BankAccountsStartBrokerageAccountEntry)
  startBrokerageAccountEntry(
    _: BankAccountsContext,
    { accountId }: BankAccountsStartBrokerageAccountEntry,
  ): Promise<unknown> {
    return this.openWizard('/brokerage-account', { accountId });
  }

  @Action(BankAccountsStartFsaEntry)
  startFsaEntry(): Promise<unknown> {
    return this.openWizard('/fsa');
  }

  @Action(BankAccountsConfirmAccountDeletion)
  deleteAccountWithConfirmation(context: BankAccountsContext, { account }: BankAccountsConfirmAccountDeletion): void {
    const args = [toAccountListItem(account).title];
    const question: AlertConfig = {
      id: 'delete-account-alert',
      headerNlsKey: 'bankAccounts.title.DeleteAccount',
      message: this.translateService.instant('bankAccounts.confirmation.DeleteAccount', { args }) as string,
      actions: [
        { textKey: 'global.button.Cancel', action: 'cancel' },
        { textKey: 'bankAccounts.button.Delete', action: DELETION_CONFIRMED, cssClass: 'destructive' },
      ],
    };
    void this.questions.ask(question).then((answer) => {
      if (answer === DELETION_CONFIRMED) {
        this.loadingService.dispatch(new BankAccountsDeleteAccount(account));
      }
    });
  }

  @Action(BankAccountsDeleteAccount)
  deleteAccount(context: BankAccountsContext, { account }: BankAccountsDeleteAccount): Observable<unknown> {
    const complete = () => context.dispatch(new BankAccountsDeleteAccountCompleted());
    return this.lastingChanges.make(this, `delete ${account.id}`, {
      send: () => this.change('delete', account),
      receive: pipe(handleChangeErrors(context), tap(complete)),
      fetchAnew: complete,
      isSettledByRefusal: true,
    });
  }

  @Action(BankAccountsDeleteAccountCompleted)
  deleteAccountCompleted(context: BankAccountsContext): Observable<unknown> {
    return context.dispatch(accountRefreshes());
  }

  @Action(BankAccountsSetDefaultAccount)
  setDefaultAccount(context: BankAccountsContext, { account }: BankAccountsSetDefaultAccount): Observable<unknown> {
    const refresh = () => context.dispatch([new BankAccountsRefresh(), new TransactionDetailsRefresh()]);
    return this.lastingChanges.make(this, `default ${account.id}`, {
      send: () => this.change('default', account),
      receive: pipe(handleChangeErrors(context), tap(refresh)),
      fetchAnew: refresh,
      isSettledByRefusal: true,
    });
  }

  private change(action: string, { id }: BankAccount) {
    return this.webApi.post<{ messages?: { entries?: ServerMessage[] } } | null>(CONTROLLER, action, { id });
  }

  private openWizard(url: string, queryParams?: Record<string, unknown>): Promise<unknown> {
    return this.navigationService.navigateForward(url, {
      queryParams,
      animated: true,
      animationDirection: 'forward',
      animation: PageTransitionAnimation[PageTransition.SLIDE_UP_DOWN],
    });
  }
}
