import { inject, Injectable } from '@angular/core';
import { Store } from '@ngxs/store';
import { filter } from 'rxjs';
import { getCurrentFlow, getRun } from './flow.selectors';

type Values = Iterable<readonly [field: string, value: unknown]>;

/** What was typed on pages of the running wizard that are gone: one made anew shows it again. */
@Injectable({ providedIn: 'root' })
export class WizardEntries {
  private readonly store = inject(Store);
  /** By the page, then by the field. */
  private readonly entries = new Map<string, Map<string, unknown>>();
  /** Every value that the fields of a page have had, typed or proposed. */
  private readonly formerValues = new Map<string, Map<string, Set<string>>>();
  private run: number | null = null;

  constructor() {
    // They go with their wizard: what was typed may be an account number.
    this.store
      .select(getRun)
      .pipe(filter((run) => run !== this.run))
      .subscribe(() => this.clear());
  }

  /** The login asks for everything anew. */
  getRun(): number | null {
    return this.store.selectSnapshot(getCurrentFlow)?.setCurrentStepAction ? this.store.selectSnapshot(getRun) : null;
  }

  /**
   * For a page made anew with what the server proposes now. A value that a typed field has never had is news: since then an
   * earlier step has been changed, and what was typed here was meant for what it said before, as the bank of another account.
   */
  recall(page: string, proposals: Values = []): ReadonlyMap<string, unknown> {
    const entries = this.run === this.getRun() ? this.entries.get(page) : undefined;
    const formerValues = this.formerValues.get(page);
    const isNews = ([field, value]: readonly [string, unknown]): boolean => {
      const text = toText(value);
      return !!text && entries?.get(field) !== undefined && !formerValues?.get(field)?.has(text);
    };
    if (!entries || ![...proposals].some(isNews)) {
      return entries ?? new Map();
    }
    this.entries.delete(page);
    return new Map();
  }

  /** Hears of every value that the fields of a page have, from the first on. */
  follow(run: number | null, page: string, values: Values): void {
    if (this.begin(run)) {
      const formerValues = this.formerValues.get(page) ?? new Map<string, Set<string>>();
      for (const [field, value] of values) {
        formerValues.set(field, (formerValues.get(field) ?? new Set()).add(toText(value)));
      }
      this.formerValues.set(page, formerValues);
    }
  }

  /** Takes what a page was given since it was made; its earlier entries stay. */
  keep(run: number | null, page: string, entries: Values): void {
    if (this.begin(run)) {
      this.entries.set(page, new Map([...(this.entries.get(page) ?? []), ...entries]));
    }
  }

  /** The pages of a wizard may go only after the next one has begun, which must not get to see their entries. */
  private begin(run: number | null): boolean {
    if (run === null || run !== this.getRun()) {
      return false;
    }
    if (run !== this.run) {
      this.clear();
      this.run = run;
    }
    return true;
  }

  private clear(): void {
    this.entries.clear();
    this.formerValues.clear();
  }
}

/** The same number may be written with blanks, and a code in small letters. */
function toText(value: unknown): string {
  const text = value == null || value === false ? '' : JSON.stringify(value);
  return text.toLowerCase().replace(/[^\p{L}\p{N}]/gu, '');
}
