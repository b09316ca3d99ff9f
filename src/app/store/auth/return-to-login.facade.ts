import { inject, Injectable } from '@angular/core';
import { Store } from '@ngxs/store';
import { ReloadSource } from '@app/server/session/application.actions';
import { AuthDoLogout } from '@app/server/actions/auth.actions';

/** The way out of a login that can't go on: the app starts again, without a notice from the last start. */
@Injectable()
export class ReturnToLoginFacade {
  private readonly store = inject(Store);

  returnToLogin(): void {
    this.store.dispatch(new AuthDoLogout(ReloadSource.LOGOUT));
  }
}
