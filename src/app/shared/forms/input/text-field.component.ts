import { computed, Directive, input, output, signal, viewChild } from '@angular/core';
import type { FormControl } from '@angular/forms';
import { delay } from '@app/base/helpers';
import { MaskedFieldComponent } from '../field/masked-field.component';
import { FieldFormControl } from '../model';
import { clearValidationMessages } from '../validation/clear-validation-messages';
import { FieldTextDirective, type TextEntry } from './field-text.directive';

const FOCUS_DELAY = 200;

/** What the single-line and the multi-line text field have in common. */
@Directive()
export abstract class TextFieldComponent<Change = Event> extends MaskedFieldComponent<Change> {
  readonly inputMode = input<string | null>();
  readonly placeholder = input<string | null>();
  readonly maxLength = input<number | null>();

  readonly tlmFocus = output<FocusEvent>();
  readonly tlmBlur = output<FocusEvent>();
  readonly tlmClear = output<Event>();
  /** Its `detail.value` is what the control gets. */
  readonly tlmInput = output<CustomEvent<TextEntry>>();

  protected readonly text = viewChild(FieldTextDirective);
  protected readonly hasFocus = signal(false);
  protected readonly isDisabled = computed(() => !!this.text()?.isDisabled());
  protected readonly hasValue = computed(() => !!this.text()?.text() || !!this.shownDisplayValue());
  protected readonly canClear = computed(() => this.hasValue() && this.hasFocus() && !this.isDisabled());

  protected readonly textControl = computed(() => this.formControl() as FormControl | null);
  protected readonly shownPlaceholder = computed(() => this.shownDisplayValue() ?? this.placeholder() ?? '');
  protected readonly descriptionIds = computed(() => `${this.id()}-hint ${this.messageId() ?? ''}`);

  /** Waits until a page that is just coming in stands still. */
  async setFocus(): Promise<void> {
    const before = document.activeElement;
    await delay(FOCUS_DELAY);
    const now = document.activeElement;
    // What is typed into a field that was chosen meanwhile must not end up here.
    if (now === before || !now?.matches('input, textarea')) {
      this.text()?.focus();
    }
  }

  setValue(text: string): void {
    this.text()?.enter(text);
  }

  protected forgetOldValue(): void {
    this.ownDisplayValue.set(null);
    const control = this.formControl();
    if (control instanceof FieldFormControl && control.displayValue) {
      control.displayValue = null;
      control.markAsDirty({ onlySelf: true });
    }
    clearValidationMessages(control);
  }

  protected clear(event: Event): void {
    this.text()?.enter('');
    this.text()?.focus();
    this.tlmClear.emit(event);
  }

  protected report(detail: TextEntry): void {
    this.tlmInput.emit(new CustomEvent('tlmInput', { detail }));
  }

  /** An empty field that was left holds an empty text, so that it counts as answered. */
  protected leave(event: FocusEvent): void {
    const control = this.formControl();
    if (control?.value === null && !this.hasValue()) {
      control.setValue('');
    }
    this.tlmBlur.emit(event);
  }

  protected followFocus({ currentTarget, relatedTarget }: FocusEvent): void {
    this.hasFocus.set((currentTarget as Element).contains(relatedTarget as Node | null));
  }
}
