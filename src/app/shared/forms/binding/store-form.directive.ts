import { booleanAttribute, DestroyRef, Directive, inject, Input, type OnInit } from '@angular/core';
import { type AbstractControl, FormGroupDirective } from '@angular/forms';
import { NgxsFormDirective } from '@ngxs/form-plugin';
import { Store } from '@ngxs/store';
import { getValue } from '@ngxs/store/plugins';
import type { FormMemory } from './form-memory';
import { PendingInput } from './pending-input';

/** Keeps a form group and its copy in the store at a path in step. */
@Directive({
  selector: '[formGroup][tlmStoreForm]',
  hostDirectives: [
    {
      directive: NgxsFormDirective,
      inputs: ['ngxsForm: tlmStoreForm', 'ngxsFormClearOnDestroy: clearOnDestroy', 'ngxsFormDebounce: debounce'],
    },
  ],
})
export class StoreFormDirective implements OnInit {
  /** Joins with the signed-in app: the login asks for everything anew. */
  static memory?: FormMemory;

  /** For a form whose values are proposed anew with each page. */
  @Input({ transform: booleanAttribute }) forgetful = false;

  private readonly binding = inject(NgxsFormDirective, { self: true });
  private readonly group = inject(FormGroupDirective, { self: true });
  private readonly store = inject(Store);
  private readonly destroyRef = inject(DestroyRef);
  private path = '';
  private storedModel: unknown;
  private restoredForm?: AbstractControl;

  /** Read before the binding starts, which drops whatever the form has no control for yet. */
  @Input() set tlmStoreForm(path: string) {
    this.path = path;
    this.storedModel = this.store.selectSnapshot((state) => getValue(state, `${path}.model`));
  }

  constructor() {
    this.destroyRef.onDestroy(inject(PendingInput).register(this));
  }

  ngOnInit(): void {
    this.restoredForm = this.group.form;
    const typed = this.forgetful
      ? null
      : StoreFormDirective.memory?.follow(this.path, this.group.form, this.destroyRef);
    if (typed) {
      this.storedModel = { ...typed, ...(this.storedModel as object | null) };
      this.writeThrough();
    }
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
