import type { AbstractControl, ValidationErrors, ValidatorFn } from '@angular/forms';
import type { Store } from '@ngxs/store';
import { tableOf } from '@app/base/types';
import { loadedPhoneNumberRules, loadPhoneNumberRules } from '@app/base/phone';
import { GlobalizationState } from '@app/server/language/globalization.state';
import { FieldFormControl, findControl, isEmpty } from '../model';

const errorsByValidity: Partial<Record<string, ValidationErrors>> = tableOf({
  UNKNOWN: { unknownPhone: true, warning: true },
  INVALID: { invalidPhone: true },
  PREMIUM: { premiumPhone: true },
});

/** Checks a phone number against the country that is chosen beside it. */
export const PhoneValidator = {
  validate(store: Store): ValidatorFn {
    return (control) => {
      const code = PhoneValidator.getSelectedCountry(control);
      const countries = store.selectSnapshot(GlobalizationState.getCountriesWithPhonePrefix);
      if (isEmpty(control.value) || !countries.some((country) => country.code === code)) {
        return null;
      }
      const rules = loadedPhoneNumberRules();
      if (!rules) {
        // Without the rules the number is left to the server; once they are there it is judged again.
        loadPhoneNumberRules().then(
          () => control.updateValueAndValidity(),
          () => undefined,
        );
        return null;
      }
      return errorsByValidity[rules.getPhoneValidity(String(control.value), code)] ?? null;
    };
  },

  /** The value of the neighbour that is named after the phone field. */
  getSelectedCountry(control: AbstractControl): string | null {
    if (!(control instanceof FieldFormControl) || !control.parent) {
      return null;
    }
    return findControl(control.parent, countryControlName(control.fieldName))?.value ?? null;
  },

  isEmptyInputValue: isEmpty,
};

export function countryControlName(phoneControlName: string | null | undefined): string {
  return `${phoneControlName}_COUNTRY`;
}
