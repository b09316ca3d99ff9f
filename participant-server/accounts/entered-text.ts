import { invalidRequest, message } from '../answers.ts';
import { masked, open } from '../values.ts';

export interface EnteredText {
  value?: string | null;
  displayValue?: string | null;
}

/** What was entered, or the stored text where the masked one came back untouched. */
export function readEntered(entered: EnteredText | null | undefined, stored: string | null | undefined): string {
  const { value = null, displayValue = null } = entered ?? {};
  if (value !== null) {
    return value.trim();
  }
  if (displayValue && displayValue !== masked(stored ?? '').displayValue) {
    throw invalidRequest(message(`Nothing is stored that shows as "${displayValue}".`));
  }
  return stored ?? '';
}

/** What the participant has just entered is shown in full, what has long been stored is masked. */
export function show(text: string | null | undefined, stored: string | null | undefined) {
  return text && text === stored ? masked(text) : { ...open(text ?? ''), value: text || null };
}

/** The same for a date-time, of which only the year shows. */
export function showDate(date: string | null | undefined, stored: string | null | undefined) {
  const isStored = !!date && date === stored;
  return {
    $type: 'AnonymizableOfDate',
    value: isStored ? null : (date ?? null),
    displayValue: isStored ? `••.••.${date.slice(0, 4)}` : null,
  };
}
