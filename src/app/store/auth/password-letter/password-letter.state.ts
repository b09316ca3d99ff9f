import { inject, Injectable } from '@angular/core';
import { Action, Selector, State, Store, type StateContext } from '@ngxs/store';
import { finalize, of, switchMap, tap, type Observable } from 'rxjs';
import { BiometricStatus, getAccountForUser } from '@app/server/actions/auth.actions';
import { handleRequestErrors } from '@app/server/errors/handle-request-errors';
import { onceAtATime } from '@app/server/errors/once-at-a-time';
import { WebApiService } from '@app/server/web-api/web-api.service';
import { BiometricsResetBiometricStatus } from '../biometrics/biometrics.actions';
import { loginStepDefaults, type LoginStepStateModel } from '../login/login-step';
import { PasswordLetter2FaChallengeSendPasswordLetter } from './password-letter.actions';

export interface PasswordLetterStateModel extends LoginStepStateModel {
  /** The letter was requested in place of a second factor, by somebody who is signed in. */
  twoFaChallengePasswordSent: boolean;
  isLoading: boolean;
}

type PasswordLetterContext = StateContext<PasswordLetterStateModel>;

/** The letter with a temporary password. The account is blocked until it is used. */
@State<PasswordLetterStateModel>({
  name: 'passwordLetter',
  defaults: { ...loginStepDefaults, twoFaChallengePasswordSent: false, isLoading: false },
})
@Injectable()
export class PasswordLetterState {
  private readonly store = inject(Store);
  private readonly webApi = inject(WebApiService);

  @Selector()
  static getState(state: PasswordLetterStateModel): PasswordLetterStateModel {
    return state;
  }

  @Action(PasswordLetter2FaChallengeSendPasswordLetter)
  twoFaChallengeSendPasswordLetter(context: PasswordLetterContext): Observable<unknown> {
    return onceAtATime(this, 'letter', () => {
      context.patchState({ isLoading: true });
      return this.webApi.post('authentication', 'passwordLetter', {}).pipe(
        handleRequestErrors(context),
        tap(() => context.patchState({ twoFaChallengePasswordSent: true })),
        switchMap(() =>
          this.store.selectSnapshot(getAccountForUser)?.biometricEnabled === BiometricStatus.ENABLED
            ? context.dispatch(new BiometricsResetBiometricStatus(BiometricStatus.RENEW))
            : of(undefined),
        ),
        finalize(() => context.patchState({ isLoading: false })),
      );
    });
  }
}
