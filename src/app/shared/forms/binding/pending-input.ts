import { inject, Injectable } from '@angular/core';
import { Actions, ofActionDispatched } from '@ngxs/store';
import { FormUpdateFormValidation } from '@app/interaction/form/form.actions';

/** Something that holds back an entry for a while. */
export interface HoldsInput {
  writeThrough(): void;
}

/**
 * Entries wait: a text until its field is left, a form's copy in the store for a moment after each change. What runs on
 * a press lets them through first. The press that makes a form show its errors does so by itself.
 */
@Injectable({ providedIn: 'root' })
export class PendingInput {
  private readonly fields = new Set<HoldsInput>();
  private readonly forms = new Set<HoldsInput>();

  constructor() {
    inject(Actions)
      .pipe(ofActionDispatched(FormUpdateFormValidation))
      .subscribe(() => this.writeThrough());
  }

  writeThrough(): void {
    this.fields.forEach((field) => field.writeThrough());
    this.forms.forEach((form) => form.writeThrough());
  }

  startEditing(field: HoldsInput): void {
    this.fields.add(field);
  }

  stopEditing(field: HoldsInput): void {
    this.fields.delete(field);
  }

  /** Gives the function that forgets the form. */
  register(form: HoldsInput): () => void {
    this.forms.add(form);
    return () => this.forms.delete(form);
  }
}
