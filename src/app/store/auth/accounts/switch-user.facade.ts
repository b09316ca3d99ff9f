/*
 * Gives the page for switching users its data and its commands, so that it needs no knowledge of
 * the store. The accounts and the current one come as a single stream, and the methods turn a
 * choice into actions without returning a result; their effect shows up in that stream.
 */
import { inject, Injectable } from '@angular/core';
import { createModelSelector, Store } from '@ngxs/store';
import { AccountsRemoveAccount } from '@app/server/actions/auth.actions';
import { TranslateSetLanguageAndUseStaticTranslations } from '@app/server/language/translate.actions';
import { resolveDeviceCulture } from '@app/server/language/cultures';
import { AuthRestartLogin, AuthSetUserIdAndEnvironment } from '../auth.actions';
import { AuthState } from '../auth.state';
import { AccountsState } from './accounts.state';

/**
 * Joins two states into one view object, with the accounts already sorted by last use.
 */
const getViewState = createModelSelector({
  userAccounts: AccountsState.getAccounts,
  selectedUserId: AuthState.getCurrentAccountInfo,
});

/** The accounts remembered on this device, to choose from. */
@Injectable({ providedIn: 'root' })
export class SwitchUserFacade {
  private readonly store = inject(Store);

  readonly viewState$ = this.store.select(getViewState);

  setUserIdAndEnvironment(userId: string, returningUser: boolean): void {
    // NGXS runs an action as soon as it is dispatched, so no subscription is needed here.
    this.store.dispatch(new AuthSetUserIdAndEnvironment(userId, returningUser));
  }

  /** The next user may not speak the language of the last one. */
  beginAddingNewAccount(): void {
    this.store.dispatch(new AuthRestartLogin());
    // Falls back to the culture of the device, since no account has been chosen yet that could
    // name a language.
    this.store.dispatch(new TranslateSetLanguageAndUseStaticTranslations(resolveDeviceCulture().culture));
  }

  removeAccount(userId: string): void {
    this.store.dispatch(new AccountsRemoveAccount(userId));
  }
}
