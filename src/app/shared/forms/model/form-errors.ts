import { InjectionToken } from '@angular/core';
import { ToShortDateString } from '@app/base/formatting';

/** What a validator tells about an error; `args` fill the markers of the message. */
export interface ErrorDetail {
  requiredLength?: number;
  actualLength?: number;
  minExceeded?: boolean;
  min?: number | Date | null;
  max?: number | Date | null;
  customErrorMessage?: string;
}

export interface ErrorText {
  key: string;
  /** Take the place of the markers {0}, {1}, … of the translated text. */
  args?: readonly unknown[];
}

type ErrorTexts = Readonly<Record<string, (detail: unknown) => ErrorText | null>>;

/** A day as the participant writes it. */
const toText = (bound: unknown): unknown => (bound instanceof Date ? ToShortDateString(bound) : bound);

const text = (key: string) => (): ErrorText => ({ key });

const errorTexts: ErrorTexts = {
  required: text('global.error.EmptyField'),
  email: text('global.error.InvalidEmail'),
  invalidPhone: text('global.error.InvalidPhoneNumber'),
  premiumPhone: text('global.error.PremiumPhoneNumber'),
  unknownPhone: text('global.warning.UnknownPhoneNumber'),
  invalidPostalCode: text('global.error.InvalidPostalCode'),
  invalidNewPassword: text('personalData.error.NewPasswordMatchesOld'),
  mustMatch: text('global.error.MustMatch'),
  hasOneChecked: text('global.error.EmptyField'),
  mustHaveAnonymisedValue: text('global.error.EmptyField'),
  mustMatchValidationExpression: (detail) => ({ key: String(detail) }),
  maxlength: (detail) => {
    const { requiredLength = 0, actualLength = 0 } = detail as ErrorDetail;
    return actualLength >= requiredLength ? { key: 'global.error.MaxLength', args: [requiredLength] } : null;
  },
  minMaxExceeded: (detail) => {
    const { customErrorMessage, minExceeded, min, max } = detail as ErrorDetail;
    if (customErrorMessage) {
      return { key: customErrorMessage };
    }
    return minExceeded
      ? { key: 'global.error.MinError', args: [toText(min)] }
      : { key: 'global.error.MaxError', args: [toText(max)] };
  },
};

/** The message of every error key that a field shows; a key without an entry has none. */
export const FORM_ERRORS = new InjectionToken<ErrorTexts>('FORM_ERRORS', {
  providedIn: 'root',
  factory: () => errorTexts,
});
