import { DestroyRef, Directive, inject, Input, type OnInit } from '@angular/core';
import { type AbstractControl, FormGroupDirective } from '@angular/forms';
import { NgxsFormDirective } from '@ngxs/form-plugin';
import { Store } from '@ngxs/store';
import { getValue } from '@ngxs/store/plugins';
import { PendingInput } from './pending-input';

/** Keeps a form group and its copy in the store at a path in step. */
@Directive({
  selector: '[formGroup][tlmStoreForm]',
  hostDirectives: [
    { directive: NgxsFormDirective, inputs: ['ngxsForm: tlmStoreForm', 'ngxsFormClearOnDestroy: clearOnDestroy'] },
  ],
})
export class StoreFormDirective implements OnInit {
  private readonly binding = inject(NgxsFormDirective, { self: true });
  private readonly group = inject(FormGroupDirective, { self: true });
  private readonly store = inject(Store);
  private storedModel: unknown;
  private restoredForm?: AbstractControl;

  /** Read before the binding starts, which drops whatever the form has no control for yet. */
  @Input() set tlmStoreForm(path: string) {
    this.storedModel = this.store.selectSnapshot((state) => getValue(state, `${path}.model`));
  }

  constructor() {
    inject(DestroyRef).onDestroy(inject(PendingInput).register(this));
  }

  ngOnInit(): void {
    this.restoredForm = this.group.form;
  }

  writeThrough(): void {
    this.binding.updateFormStateWithRawValue(true);
  }

  /** What the store held for a part of the form when the page was made; for fields that add controls of their own. */
  storedValueOf(control: AbstractControl): unknown {
    if (control === this.restoredForm) {
      return this.storedModel;
    }
    const siblings = Object.entries(control.parent?.controls ?? {});
    const name = siblings.find(([, sibling]) => sibling === control)?.[0];
    if (!control.parent || name === undefined) {
      return undefined;
    }
    return (this.storedValueOf(control.parent) as Record<string, unknown> | null | undefined)?.[name];
  }
}
