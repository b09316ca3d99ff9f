/*
 * Turns the page's wish to return to the login into a store action, without waiting for its
 * outcome.
 */
import { inject, Injectable } from '@angular/core';
import { Store } from '@ngxs/store';
import { ApplicationReloadApp } from '@app/server/session/application.actions';

@Injectable({ providedIn: 'root' })
export class TechnicalDowntimeFacade {
  private readonly store = inject(Store);

  returnToLogin(): void {
    this.store.dispatch(new ApplicationReloadApp(null, true));
  }
}
