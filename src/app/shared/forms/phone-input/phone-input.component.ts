import {
  ChangeDetectionStrategy,
  Component,
  computed,
  DestroyRef,
  ElementRef,
  inject,
  input,
  output,
  viewChild,
} from '@angular/core';
import { type AbstractControl, FormControl, FormGroup } from '@angular/forms';
import { loadedPhoneNumberRules, loadPhoneNumberRules } from '@app/base/phone';
import { StoreFormDirective } from '../binding/store-form.directive';
import { FormFieldComponent } from '../field/form-field.component';
import { FormFacade } from '../form.facade';
import type { TextEntry } from '../input/field-text.directive';
import { InputComponent } from '../input/input.component';
import { FieldFormControl, findControl, isEmpty } from '../model';
import { SelectComponent } from '../select/select.component';
import { InlineFieldErrorComponent } from '../validation/inline-field-error.component';
import { countryControlName } from './phone-validator';

/**
 * A phone number with the country that it is read for. The country lies in a control beside the number's own. Out of
 * focus the number is written as it is usually read, without the calling code that stands before it.
 */
@Component({
  selector: 'tlm-phone-input',
  imports: [InlineFieldErrorComponent, InputComponent, SelectComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @if (name(); as name) {
      <tlm-input
        type="tel"
        inputMode="tel"
        autocomplete="on"
        [id]="id()"
        [name]="name"
        [path]="path()"
        [label]="label()"
        [placeholder]="placeholder()"
        [hint]="hint()"
        [maxLength]="maxLength()"
        [disabled]="disabled()"
        (tlmChange)="tlmChange.emit($event)"
        (tlmInput)="tlmInput.emit($event)"
        (tlmClear)="tlmClear.emit()"
        (tlmFocus)="compactNumber()"
        (tlmBlur)="formatNumber()"
      >
        @if (countryFieldVisible()) {
          <tlm-select
            slot="start"
            label="personalData.aria.PhoneNumberCountry"
            searchHint="global.text.SearchCountry"
            [name]="countryName()"
            [isChildSelect]="true"
            [optionList]="countries()"
            [disabled]="disabled()"
            (tlmDismissList)="returnToNumber()"
          />
        }
      </tlm-input>
      <tlm-inline-field-error [control]="formControl()" [path]="path()" />
    }
  `,
  styles: `
    :host {
      display: block;
    }
  `,
})
export class PhoneInputComponent extends FormFieldComponent {
  readonly placeholder = input<string | null>();
  readonly maxLength = input<number | null>();
  readonly tlmInput = output<CustomEvent<TextEntry>>();
  readonly tlmClear = output<void>();

  private readonly facade = inject(FormFacade);
  protected readonly countries = this.facade.offerPhoneCountries();
  private phoneCountryCode: string | null = this.facade.getDefaultCountry()?.code ?? null;

  protected readonly countryName = computed(() => countryControlName(this.name()));
  /** A masked number shows its calling code itself. */
  protected readonly countryFieldVisible = computed(() => {
    const control = this.formControl();
    return !(control instanceof FieldFormControl && control.displayValue);
  });
  private readonly number = viewChild(InputComponent);
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly storeForm = inject(StoreFormDirective, { optional: true });
  private addedCountry?: { besideName: string; remove: () => void };

  constructor() {
    super();
    const destroyRef = inject(DestroyRef);
    loadPhoneNumberRules().then(
      () => destroyRef.destroyed || this.isEdited || this.formatNumber(),
      // Without the rules a number stays as it is entered.
      () => undefined,
    );
  }

  override updateFormControl(name: string): void {
    super.updateFormControl(name);
    if (this.addedCountry?.besideName !== name) {
      this.addedCountry?.remove();
    }
    // A field that is shown again over the same form keeps the country that was chosen.
    const group = this.formControl()?.parent;
    if (group instanceof FormGroup && !findControl(this.formGroup(), countryControlName(name))) {
      this.addCountry(group, name);
    }
    this.formatNumber();
  }

  /** Stands beside the number, whose name may be a path. A page that is made anew brings back what the store held. */
  private addCountry(group: FormGroup, besideName: string): void {
    const ownName = Object.keys(group.controls).find((key) => group.controls[key] === this.formControl());
    const countryName = countryControlName(ownName);
    const stored = this.storeForm?.storedValueOf(group) as Record<string, unknown> | null | undefined;
    group.addControl(countryName, new FormControl(stored?.[countryName] ?? this.phoneCountryCode));
    this.addedCountry = { besideName, remove: () => group.removeControl(countryName) };
  }

  /** The number is judged anew when it is left. Whoever has gone on to another field by now has left it already. */
  protected async returnToNumber(): Promise<void> {
    if (this.host.contains(document.activeElement)) {
      await this.number()?.setFocus();
    }
    if (!this.host.contains(document.activeElement)) {
      this.formatNumber();
      this.formControl()?.updateValueAndValidity({ emitEvent: true });
    }
  }

  protected formatNumber(): void {
    const rules = loadedPhoneNumberRules();
    const number = this.formControl()?.value;
    if (!rules || isEmpty(number)) {
      return;
    }
    const { formatPhoneNumber, getPhoneValidity } = rules;
    const isInvalidFor = (country: string | null): boolean => getPhoneValidity(number, country) === 'INVALID';

    const picked = this.findCountry(this.country?.value);
    const formatted = formatPhoneNumber(number, picked);
    let shown = formatted;
    if (isInvalidFor(picked) && !isInvalidFor(this.phoneCountryCode)) {
      const remembered = this.findCountry(this.phoneCountryCode);
      const other = remembered ? formatPhoneNumber(number, remembered) : null;
      shown = other?.countryCode ? other : shown;
    } else {
      this.phoneCountryCode =
        formatted.countryCode ??
        this.countries().find(({ titleNote }) => titleNote === formatted.prefix)?.code ??
        this.phoneCountryCode;
    }
    // The country first: the number is judged by it.
    if (this.country && this.country.value !== this.phoneCountryCode) {
      this.country.setValue(this.phoneCountryCode);
    }
    this.rewrite(shown.formattedNumber, shown.phoneNumber);
  }

  protected compactNumber(): void {
    const rules = loadedPhoneNumberRules();
    const number = this.formControl()?.value;
    if (rules && !isEmpty(number)) {
      const country = this.country?.value ?? null;
      const text = rules.toInternationalPhoneNumber(number, country, false);
      this.rewrite(text, rules.toInternationalPhoneNumber(number, country));
    }
  }

  private get isEdited(): boolean {
    return document.activeElement?.id === this.id();
  }

  private get country(): AbstractControl | null {
    return findControl(this.formGroup(), this.countryName());
  }

  private findCountry(code: string | null): string | null {
    return this.countries().some((country) => country.code === code) ? code : null;
  }

  /**
   * Another way to write the number is no change of it. Some numbers would be read as others without their calling code:
   * those of no country, such as satellite phones, and those that begin with "00" behind it.
   */
  private rewrite(text: string, phoneNumber: string): void {
    const control = this.formControl();
    const readBack = loadedPhoneNumberRules()?.toInternationalPhoneNumber(text, this.country?.value ?? null);
    const shown = readBack === phoneNumber ? text : phoneNumber;
    if (control && control.value !== shown) {
      control.setValue(shown, { emitEvent: false, onlySelf: true });
    }
  }
}
