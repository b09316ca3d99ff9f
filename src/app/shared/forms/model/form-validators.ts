import type { AbstractControl, ValidatorFn } from '@angular/forms';
import { ToTimeless } from '@app/base/formatting';
import { FieldFormControl } from './field-form-control';
import { findControl } from './find-control';

const EMAIL = /^[A-Za-z0-9_.-]+@([A-Za-z0-9_-]+\.)+[A-Za-z0-9_-]{2,63}$/;

export const emailValidator: ValidatorFn = ({ value }) =>
  isEmpty(value) || EMAIL.test(String(value)) ? null : { email: true };

/** The client's own rules for entries; every member makes a validator. */
export const FormValidators = {
  /** Refuses null too, unlike the framework's rule of the same name. */
  minLength(length: number): ValidatorFn {
    return ({ value }) => {
      const actualLength = lengthOf(value);
      const isTooShort = actualLength !== undefined && (value === null || actualLength < length);
      return isTooShort ? { minLength: { requiredLength: length, actualLength } } : null;
    };
  },

  exactLength(length: number): ValidatorFn {
    return ({ value }) => {
      const actualLength = lengthOf(value);
      const isExact = value !== null && actualLength === length;
      return isExact ? null : { exactLength: { requiredLength: length, actualLength } };
    };
  },

  hasUpperCase: (howMany: number) => hasCharacters('hasUpperCase', /[A-Z]/g, howMany),
  hasLowerCase: (howMany: number) => hasCharacters('hasLowerCase', /[a-z]/g, howMany),
  hasDigit: (howMany: number) => hasCharacters('hasDigit', /[0-9]/g, howMany),

  /** For a group: the first child's text begins with the second's. */
  mustStartWith(first: string, second: string): ValidatorFn {
    return (group) => {
      const [required, actual] = valuesOf(group, first, second);
      if (isEmpty(required) || isEmpty(actual) || String(required).startsWith(String(actual))) {
        return null;
      }
      return { mustStartWith: { required: String(required), actual: String(actual) } };
    };
  },

  /** For a group: two children hold the same. */
  mustMatch(first: string, second: string): ValidatorFn {
    return (group) => {
      const [one, other] = valuesOf(group, first, second);
      return isEmpty(one) || isEmpty(other) || one === other ? null : { mustMatch: true };
    };
  },

  /** An untouched masked value passes: only the server knows it. */
  minMax(
    min?: number | Date | null,
    max?: number | Date | null,
    minMessage?: string | null,
    maxMessage?: string | null,
    minExclusive = false,
    maxExclusive = false,
  ): ValidatorFn {
    return (control) => {
      if (displayValueOf(control) && !control.dirty) {
        return null;
      }
      const value = toComparable(control.value) ?? 0;
      const [least, most] = [toComparable(min), toComparable(max)];
      const minExceeded = least !== null && (value < least || (minExclusive && value === least));
      const maxExceeded = most !== null && (value > most || (maxExclusive && value === most));
      if (!minExceeded && !maxExceeded) {
        return null;
      }
      const customErrorMessage = (maxExceeded && maxMessage) || (minExceeded && minMessage) || undefined;
      return { minMaxExceeded: { minExceeded, maxExceeded, customErrorMessage, max, min } };
    };
  },

  /** For an array of check boxes, whose entries are false while they are not checked. */
  hasOneChecked(): ValidatorFn {
    return ({ value }) => ((value as unknown[]).some((entry) => entry !== false) ? null : { hasOneChecked: true });
  },

  /** The expression may match anywhere, line by line; one that cannot be read passes everything. */
  mustMatchValidationExpression(expression: unknown, messageKey: string): ValidatorFn {
    const pattern = readExpression(expression);
    return ({ value }) => {
      const text = String(value ?? '');
      return !pattern || !text || pattern.test(text) ? null : { mustMatchValidationExpression: messageKey };
    };
  },

  /** The "required" of a field that may hold a masked value of the server. */
  requiredWithAnonymisedValue(): ValidatorFn {
    return (control) =>
      displayValueOf(control) || String(control.value ?? '') ? null : { mustHaveAnonymisedValue: true };
  },
};

/** Null or of length 0; numbers are never empty. */
export function isEmpty(value: unknown): boolean {
  return value === null || value === undefined || lengthOf(value) === 0;
}

function lengthOf(value: unknown): number | undefined {
  return value === null || value === undefined ? 0 : (value as { length?: number }).length;
}

/** Days compare as days: a bound may come with a time, a picked day has none. */
function toComparable(value: unknown): number | null {
  if (value === null || value === undefined) {
    return null;
  }
  return value instanceof Date ? ToTimeless(value).getTime() : Number(value);
}

function hasCharacters(key: string, characters: RegExp, howMany: number): ValidatorFn {
  return ({ value }) => {
    const text = typeof value === 'string' || (typeof value === 'number' && key === 'hasDigit') ? String(value) : '';
    const actualHowMany = text.match(characters)?.length ?? 0;
    return actualHowMany < howMany ? { [key]: { requiredHowMany: howMany, actualHowMany } } : null;
  };
}

function valuesOf(group: AbstractControl, ...names: string[]): unknown[] {
  return names.map((name) => findControl(group, name)?.value);
}

function displayValueOf(control: AbstractControl): string | null | undefined {
  return control instanceof FieldFormControl ? control.displayValue : null;
}

function readExpression(expression: unknown): RegExp | null {
  if (!expression || typeof expression === 'function') {
    return null;
  }
  try {
    return new RegExp(expression instanceof RegExp ? expression.source : String(expression), 'm');
  } catch {
    return null;
  }
}
