import { DestroyRef, Directive, inject } from '@angular/core';
import { NgxsFormDirective } from '@ngxs/form-plugin';
import { PendingInput } from './pending-input';

/** Keeps a form group and its copy in the store at a path in step. */
@Directive({
  selector: '[formGroup][tlmStoreForm]',
  hostDirectives: [
    { directive: NgxsFormDirective, inputs: ['ngxsForm: tlmStoreForm', 'ngxsFormClearOnDestroy: clearOnDestroy'] },
  ],
})
export class StoreFormDirective {
  private readonly binding = inject(NgxsFormDirective, { self: true });

  constructor() {
    inject(DestroyRef).onDestroy(inject(PendingInput).register(this));
  }

  writeThrough(): void {
    this.binding.updateFormStateWithRawValue(true);
  }
}
