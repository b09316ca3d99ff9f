import { inject, Injectable } from '@angular/core';
import { Capacitor } from '@capacitor/core';
import { Actions, ofActionDispatched } from '@ngxs/store';
import { AccountsRemoveAccount } from '../actions/auth.actions';

const storageKey = 'tlm3-session-owner';

/**
 * The tabs of a browser share one session, that of the last login in any of them. What a participant asks for in another tab
 * would be shown and carried out for whoever has logged in since.
 */
@Injectable({ providedIn: 'root' })
export class SessionOwner {
  /** Of the session that this tab has opened. */
  private userId = '';

  constructor() {
    inject(Actions)
      .pipe(ofActionDispatched(AccountsRemoveAccount))
      .subscribe(({ userId }: AccountsRemoveAccount) => this.forget(userId));
  }

  take(userId: string): void {
    this.userId = '';
    // On a phone there is one page only, and nobody's name lies in the open.
    if (Capacitor.isNativePlatform()) {
      return;
    }
    try {
      localStorage.setItem(storageKey, userId);
      this.userId = userId;
    } catch {
      // A browser that stores nothing keeps nobody out.
    }
  }

  /** Somebody who has been taken off this device leaves no name on it. */
  private forget(userId: string): void {
    if (localStorage.getItem(storageKey) === userId) {
      localStorage.removeItem(storageKey);
    }
  }

  /** A storage that was emptied meanwhile says nothing. */
  get isSomebodyElse(): boolean {
    const owner = this.userId && localStorage.getItem(storageKey);
    return !!owner && owner !== this.userId;
  }
}
