import { inject, Injectable } from '@angular/core';
import { Actions, ofActionSuccessful, Store } from '@ngxs/store';
import { getLastActionedAlert } from '@app/interaction/alert/alert.actions';
import { LoadingService } from '@app/interaction/loading/loading.service';
import { UserIdentificationUserIdentification } from '@app/store/auth/user-identification/user-identification.actions';

@Injectable({ providedIn: 'root' })
export class UserIdentificationFacade {
  private readonly store = inject(Store);
  private readonly loadingService = inject(LoadingService);

  readonly lastAlert$ = this.store.select(getLastActionedAlert);
  readonly successVerifyUserIdentification$ = inject(Actions).pipe(
    ofActionSuccessful(UserIdentificationUserIdentification),
  );

  verifyUserIdentification(target: string): void {
    this.loadingService.dispatch(new UserIdentificationUserIdentification(), { target });
  }
}
