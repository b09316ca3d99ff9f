import { inject, Injectable } from '@angular/core';
import { Store } from '@ngxs/store';
import { filter } from 'rxjs';
import { getCurrentFlow, getRun } from './flow.selectors';

/** What was typed on pages of the running wizard that are gone: one made anew shows it again. */
@Injectable({ providedIn: 'root' })
export class WizardEntries {
  private readonly store = inject(Store);
  /** By the page, then by the field. */
  private readonly entries = new Map<string, Map<string, unknown>>();
  private run: number | null = null;

  constructor() {
    // They go with their wizard: what was typed may be an account number.
    this.store
      .select(getRun)
      .pipe(filter((run) => run !== this.run))
      .subscribe(() => this.entries.clear());
  }

  /** The login asks for everything anew. */
  getRun(): number | null {
    return this.store.selectSnapshot(getCurrentFlow)?.setCurrentStepAction ? this.store.selectSnapshot(getRun) : null;
  }

  recall(page: string): ReadonlyMap<string, unknown> {
    return (this.run === this.getRun() && this.entries.get(page)) || new Map();
  }

  /**
   * Takes what a page was given since it was made; its earlier entries stay. The pages of a wizard may go only after the
   * next one has begun, which must not get to see their entries.
   */
  keep(run: number | null, page: string, entries: Iterable<readonly [field: string, entry: unknown]>): void {
    if (run === null || run !== this.getRun()) {
      return;
    }
    if (run !== this.run) {
      this.entries.clear();
      this.run = run;
    }
    this.entries.set(page, new Map([...(this.entries.get(page) ?? []), ...entries]));
  }
}
