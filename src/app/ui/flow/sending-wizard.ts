import { inject, Injectable } from '@angular/core';
import { Store } from '@ngxs/store';
import { filter, of, take, type Observable } from 'rxjs';
import { getRun } from './flow.selectors';

/** Only a wizard's own pages tell what became of what it has sent for good, so nothing from outside leads away from them. */
@Injectable({ providedIn: 'root' })
export class SendingWizard {
  private readonly store = inject(Store);
  /** The changes that are on their way or wait for a code, each with the run that asked for it. */
  readonly changes = new Map<object, number | null>();

  /** Emits when the participant has left the wizard that is sending now; at once when none is. */
  untilLeft(): Observable<unknown> {
    const run = this.store.selectSnapshot(getRun);
    return run !== null && [...this.changes.values()].includes(run)
      ? this.store.select(getRun).pipe(
          filter((current) => current === null),
          take(1),
        )
      : of(null);
  }
}
