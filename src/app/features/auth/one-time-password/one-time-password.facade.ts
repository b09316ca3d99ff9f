import { inject, Injectable } from '@angular/core';
import { createModelSelector, Store } from '@ngxs/store';
import { getLastActionedAlert } from '@app/interaction/alert/alert.actions';
import { LoadingService } from '@app/interaction/loading/loading.service';
import { OneTimePasswordVerifyOneTimePassword } from '@app/store/auth/one-time-password/one-time-password.actions';
import { UserIdentificationState } from '@app/store/auth/user-identification/user-identification.state';

const getViewState = createModelSelector({ emailIdState: UserIdentificationState.getEmailId });

@Injectable({ providedIn: 'root' })
export class OneTimePasswordFacade {
  private readonly store = inject(Store);
  private readonly loadingService = inject(LoadingService);

  readonly lastAlert$ = this.store.select(getLastActionedAlert);
  readonly viewState$ = this.store.select(getViewState);

  verifyOneTimePassword(target: string): void {
    this.loadingService.dispatch(new OneTimePasswordVerifyOneTimePassword(), { target });
  }
}
