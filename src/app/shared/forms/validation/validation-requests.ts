import type { AbstractControl } from '@angular/forms';
import { EMPTY, filter, map, merge, type Observable, of, switchMap, tap, timer } from 'rxjs';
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
  return merge(ownChanges(control).pipe(map(() => false)), requests$.pipe(map(() => true))).pipe(
    switchMap((isRequest) => (isRequest ? of(true) : timer(settleTime).pipe(map(() => false)))),
  );
}

/** Of a control that updates on blur, a choice made for it is told by the parent alone, which tells of its others too. */
function ownChanges(control: AbstractControl): Observable<unknown> {
  let known = [control.value, control.status];
  const isOther = () => known[0] !== control.value || known[1] !== control.status;
  const ofParent$ = (control.parent?.events ?? EMPTY).pipe(filter(isOther));
  return merge(control.valueChanges, control.statusChanges, ofParent$).pipe(
    tap(() => (known = [control.value, control.status])),
  );
}

/** The requests that concern a form: those for its path and those for every form. */
export function validationRequests(facade: FormFacade, path: () => string | null | undefined): Observable<unknown> {
  return facade.onUpdateFormValidation$.pipe(filter((request) => request.path == null || request.path === path()));
}
