/*
 * Offers the message that closes the login and the app's active state as streams, and lets a page
 * ask for the file again. `refreshMessages` returns nothing, so its outcome is seen through the
 * state.
 */
import { inject, Injectable } from '@angular/core';
import { Store } from '@ngxs/store';
import { ApplicationState } from '@app/server/session/application.state';
import { LoginMessagesRefreshLoginMessages } from './login-messages.actions';
import { LoginMessagesState } from './login-messages.state';

/** What the outage page watches. */
@Injectable({ providedIn: 'root' })
export class LoginMessagesFacade {
  private readonly store = inject(Store);

  readonly criticalMessage$ = this.store.select(LoginMessagesState.getCriticalMessage);
  readonly appState$ = this.store.select(ApplicationState.getAppActiveState);

  refreshMessages(): void {
    this.store.dispatch(new LoginMessagesRefreshLoginMessages());
  }
}
