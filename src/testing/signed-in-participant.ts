import { Injectable } from '@angular/core';
import { Action, State, StateContext } from '@ngxs/store';
import { AccountsAddAccount, AuthUpdateAuthStatus, StoredAccount } from '@app/server/actions/auth.actions';

interface StoredAccounts {
  accounts: StoredAccount[];
}

/** The remembered accounts, kept in memory. */
@State<StoredAccounts>({ name: 'accounts', defaults: { accounts: [] } })
@Injectable()
export class TestAccountsState {
  @Action(AccountsAddAccount)
  add(context: StateContext<StoredAccounts>, { account }: AccountsAddAccount): void {
    context.setState({ accounts: [...context.getState().accounts, account] });
  }
}

/** A login of user UAT12345 as far as the states below the login read it. */
@State({
  name: 'authState',
  defaults: { userId: '12345', environment: 'UAT', isLoggedIn: false },
  children: [TestAccountsState],
})
@Injectable()
export class TestAuthState {
  @Action(AuthUpdateAuthStatus)
  update(context: StateContext<{ isLoggedIn: boolean }>, { payload }: AuthUpdateAuthStatus): void {
    context.patchState({ isLoggedIn: payload });
  }
}
