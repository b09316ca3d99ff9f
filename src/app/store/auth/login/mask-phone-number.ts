import { loadPhoneNumberRules } from '@app/base/phone';
import { maskText } from '@app/base/text';

const digitsShown = 2;

/** The phone of a login by its last digits, with its prefix as soon as the rules for phone numbers are there. */
export async function maskPhoneNumber(
  phoneNumber: string,
  show: (masked: string, prefix: string | null) => void,
): Promise<void> {
  const mask = (number: string) => maskText(number, { keepLast: digitsShown });
  show(mask(phoneNumber), null);
  try {
    const { formattedNumber, prefix } = (await loadPhoneNumberRules()).formatPhoneNumber(phoneNumber, null);
    show(mask(formattedNumber), prefix);
  } catch {
    // The login goes on without the rules; the last digits are enough to know the phone by.
  }
}
