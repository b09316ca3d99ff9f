import type { DestroyRef } from '@angular/core';
import { inject, Injectable } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import type { AbstractControl, FormGroup } from '@angular/forms';
import { NavigationStart, Router } from '@angular/router';
import { filter, startWith } from 'rxjs';
import { Equals } from '@app/base/types';
import { WizardEntries } from '@app/interaction/flow/wizard-entries';
import { FieldFormControl } from '../model';
import { PendingInput } from './pending-input';

/** What one field of a form holds. */
interface FormEntry {
  path: string[];
  value: unknown;
  isDirty: boolean;
}

/** Within one run of a wizard, a page made anew shows what was typed last. */
@Injectable({ providedIn: 'root' })
export class FormMemory {
  private readonly entries = inject(WizardEntries);

  constructor() {
    const pendingInput = inject(PendingInput);
    // Whatever leads to another page, be it a button of the phone, first lets through what is still being typed.
    inject(Router)
      .events.pipe(filter((event) => event instanceof NavigationStart && this.entries.getRun() !== null))
      .subscribe(() => pendingInput.writeThrough());
  }

  /** Gives the entries by their names, as some fields add controls of their own later on; null when there are none. */
  follow(page: string, form: AbstractControl, destroyRef: DestroyRef): object | null {
    const run = this.entries.getRun();
    if (run === null) {
      return null;
    }
    // The page may come back with another question in the same place.
    const labels = new Map(readControls(form).map(([path, control]) => [path.join(), labelOf(control)]));
    const keyOf = (path: string[]) => [...path, labels.get(path.join())].join();
    const readValues = () => readControls(form).map(([path, { value }]): [string, unknown] => [keyOf(path), value]);
    const proposals = readValues();
    const typed = ([...this.entries.recall(page, proposals)] as [string, FormEntry][])
      .filter(([key, { path }]) => key === keyOf(path))
      .map(([, entry]) => entry);
    typed.forEach((entry) => enterAgain(form, entry));
    this.entries.follow(run, page, proposals);
    form.valueChanges
      .pipe(startWith(null), takeUntilDestroyed(destroyRef))
      .subscribe(() => this.entries.follow(run, page, readValues()));
    const shown = new Map(readControls(form).map(([path, { value }]) => [path.join(), value]));
    // Fields that were emptied count too.
    destroyRef.onDestroy(() => {
      const changed = readControls(form).filter(([path, { value }]) => !Equals(value, shown.get(path.join())));
      this.entries.keep(
        run,
        page,
        changed.map(([path, { value, dirty }]) => [keyOf(path), { path, value, isDirty: dirty }]),
      );
    });
    return typed.length ? Object.fromEntries(typed.map(({ path, value }) => [path.join('.'), value])) : null;
  }
}

function readControls(control: AbstractControl, path: string[] = []): [path: string[], control: AbstractControl][] {
  return 'controls' in control
    ? Object.entries((control as FormGroup).controls).flatMap(([name, child]) => readControls(child, [...path, name]))
    : [[path, control]];
}

function labelOf(control: AbstractControl): string | null {
  return control instanceof FieldFormControl ? control.fieldLabel : null;
}

function enterAgain(form: AbstractControl, { path, value, isDirty }: FormEntry): void {
  const control = form.get(path);
  if (isDirty) {
    control?.markAsDirty();
  }
  control?.setValue(value);
}
