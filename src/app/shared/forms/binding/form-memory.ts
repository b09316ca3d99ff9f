import type { DestroyRef } from '@angular/core';
import { inject, Injectable } from '@angular/core';
import type { AbstractControl, FormGroup } from '@angular/forms';
import { Equals } from '@app/base/types';
import { WizardEntries } from '@app/ui/flow/wizard-entries';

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

  /** Gives the entries by their names, as some fields add controls of their own later on; null when there are none. */
  follow(page: string, form: AbstractControl, destroyRef: DestroyRef): object | null {
    const run = this.entries.getRun();
    if (run === null) {
      return null;
    }
    const before = new Map(readEntries(form).map(({ path, value }) => [path.join(), value]));
    // Fields that were emptied count too.
    destroyRef.onDestroy(() => {
      const changed = readEntries(form).filter(({ path, value }) => !Equals(value, before.get(path.join())));
      this.entries.keep(run, page, changed);
    });
    const typed = (this.entries.recall(page) ?? []) as FormEntry[];
    typed.forEach((entry) => enterAgain(form, entry));
    return typed.length ? Object.fromEntries(typed.map(({ path, value }) => [path.join('.'), value])) : null;
  }
}

function readEntries(control: AbstractControl, path: string[] = []): FormEntry[] {
  return 'controls' in control
    ? Object.entries((control as FormGroup).controls).flatMap(([name, child]) => readEntries(child, [...path, name]))
    : [{ path, value: control.value, isDirty: control.dirty }];
}

function enterAgain(form: AbstractControl, { path, value, isDirty }: FormEntry): void {
  const control = form.get(path);
  if (isDirty) {
    control?.markAsDirty();
  }
  control?.setValue(value);
}
