import type { AbstractControl } from '@angular/forms';
import { filter, map, merge, type Observable, of, switchMap, timer } from 'rxjs';
import type { FormFacade } from '../form.facade';

/**
 * Tells when a field must look at its control again, and whether it then shows a state that nobody worked on: true at a
 * request to show the whole form, false once a burst of changes has settled. A request drops a burst before it.
 */
export function whenStateIsDue(
  control: AbstractControl,
  settleTime: number,
  requests$: Observable<unknown>,
): Observable<boolean> {
  const changes$ = merge(control.valueChanges, control.statusChanges).pipe(map(() => false));
  return merge(changes$, requests$.pipe(map(() => true))).pipe(
    switchMap((isRequest) => (isRequest ? of(true) : timer(settleTime).pipe(map(() => false)))),
  );
}

/** The requests that concern a form: those for its path and those for every form. */
export function validationRequests(facade: FormFacade, path: () => string | null | undefined): Observable<unknown> {
  return facade.onUpdateFormValidation$.pipe(filter((request) => request.path == null || request.path === path()));
}
