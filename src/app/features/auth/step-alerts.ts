import { inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { filter, skip, type Observable } from 'rxjs';
import type { LastActionedAlert } from '@app/interaction/alert/alert.actions';
import { AuthFacade } from '@app/store/auth/auth.facade';
import type { AuthStep } from '@app/store/auth/flow/auth-step';
import { LogoutService } from '@app/store/auth/logout.service';

/**
 * Tells a page how the alerts over it are answered. One that was answered before the page came, or over a page that
 * covers it, is none of its own.
 */
export function followAnswers(
  step: AuthStep,
  lastAlert$: Observable<LastActionedAlert>,
  answer: (action: string) => void,
): void {
  const authFacade = inject(AuthFacade);
  lastAlert$
    .pipe(
      skip(1),
      filter(({ isShowing }) => !isShowing && authFacade.currentStepName === step),
      takeUntilDestroyed(),
    )
    .subscribe(({ action }) => answer(action ?? ''));
}

/** Ends a login that can't go on, once the participant has read why. */
export function logOutAfter(
  step: AuthStep,
  lastAlert$: Observable<LastActionedAlert>,
  actions: readonly string[],
): void {
  const logoutService = inject(LogoutService);
  followAnswers(step, lastAlert$, (action) => {
    if (actions.includes(action)) {
      logoutService.logoutWithOutConfirmation();
    }
  });
}
