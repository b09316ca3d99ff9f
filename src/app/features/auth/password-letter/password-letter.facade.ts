import { inject, Injectable } from '@angular/core';
import { Actions, ofActionSuccessful, Store } from '@ngxs/store';
import { getLastActionedAlert } from '@app/interaction/alert/alert.actions';
import {
  PasswordLetterRequestPasswordLetterWithConfirmation,
  PasswordLetterResetAccount,
  PasswordLetterSendPasswordLetter,
} from '@app/store/auth/password-letter/password-letter.actions';
import { PasswordLetterState } from '@app/store/auth/password-letter/password-letter.state';

/** Each page has its own. */
@Injectable()
export class PasswordLetterFacade {
  private readonly store = inject(Store);

  readonly isLoading$ = this.store.select(PasswordLetterState.isLoading);
  readonly lastAlert$ = this.store.select(getLastActionedAlert);
  readonly onSuccessSendPasswordLetter$ = inject(Actions).pipe(
    ofActionSuccessful(PasswordLetterSendPasswordLetter, PasswordLetterResetAccount),
  );

  confirmRequestPasswordLetter(): void {
    this.store.dispatch(new PasswordLetterRequestPasswordLetterWithConfirmation());
  }

  requestPasswordLetter(): void {
    this.store.dispatch(new PasswordLetterSendPasswordLetter());
  }

  resetAccount(): void {
    this.store.dispatch(new PasswordLetterResetAccount());
  }
}
