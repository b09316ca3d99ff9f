import { type CountryCode, parsePhoneNumberWithError, type PhoneNumber } from 'libphonenumber-js/max';
import { getPhonePrefix } from './phone-prefix';

export const PhoneValidity = { Valid: 'VALID', Invalid: 'INVALID', Unknown: 'UNKNOWN', Premium: 'PREMIUM' } as const;
export type PhoneValidity = (typeof PhoneValidity)[keyof typeof PhoneValidity];

export interface FormattedPhoneNumber {
  /** The number to store or send: "+", calling code and national number when it is valid. */
  phoneNumber: string;
  /** The number as its field shows it, without the calling code. */
  formattedNumber: string;
  prefix: string | null;
  countryCode: string | null;
}

const ALLOWED_CHARACTERS = /^\+?[0-9()*.\s-]+$/;

/** National numbers are read for the given country; international ones name their own. */
export function formatPhoneNumber(number: string, countryCode: string | null): FormattedPhoneNumber {
  const text = number.startsWith('00') ? '+' + number.slice(2) : number;
  const parsed = parseEntry(text, countryCode);
  if (parsed) {
    const prefix = `+${parsed.countryCallingCode}`;
    const country = parsed.country ?? null;
    if (parsed.isValid()) {
      const formattedNumber = parsed.formatInternational().slice(prefix.length).trim();
      return { phoneNumber: parsed.format('E.164'), formattedNumber, prefix, countryCode: country };
    }
    if (ALLOWED_CHARACTERS.test(text)) {
      const phoneNumber: string = parsed.number;
      return { phoneNumber, formattedNumber: phoneNumber.slice(prefix.length), prefix, countryCode: country };
    }
  }
  return { phoneNumber: number, formattedNumber: number, prefix: getPhonePrefix(countryCode) || null, countryCode };
}

export function getPhoneValidity(number: string, countryCode: string | null): PhoneValidity {
  const parsed = parseEntry(number, countryCode);
  if (!parsed) {
    return PhoneValidity.Invalid;
  }
  if (parsed.isValid()) {
    return parsed.getType() === 'PREMIUM_RATE' ? PhoneValidity.Premium : PhoneValidity.Valid;
  }
  return ALLOWED_CHARACTERS.test(number) ? PhoneValidity.Unknown : PhoneValidity.Invalid;
}

export function toInternationalPhoneNumber(number: string, countryCode: string | null, withPrefix = true): string {
  const { phoneNumber } = formatPhoneNumber(number, countryCode);
  return withPrefix && countryCode ? phoneNumber : phoneNumber.replace(getPhonePrefix(countryCode), '');
}

export function toE164PhoneNumber(number: string, countryCode: string | null): string | null {
  const parsed = parse(number, countryCode);
  return parsed?.isValid() ? parsed.format('E.164') : null;
}

/** The library passes over a letter and what follows, which may be a mistyped digit. An extension cannot be kept. */
function parseEntry(text: string, countryCode: string | null): PhoneNumber | null {
  const parsed = /\p{L}/u.test(text) ? null : parse(text, countryCode);
  return parsed?.ext ? null : parsed;
}

function parse(text: string, countryCode: string | null): PhoneNumber | null {
  try {
    return parsePhoneNumberWithError(text, (countryCode || undefined) as CountryCode | undefined);
  } catch {
    return null;
  }
}
