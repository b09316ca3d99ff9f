import type { AbstractControl } from '@angular/forms';
import type { AnonymizableOf } from '@app/base/types';

/**
 * The masked text that a field shows: none once the participant has entered or emptied it, although the page was made
 * anew in between. Otherwise the field would show a value that the next request replaces.
 */
export function maskedText(
  control: AbstractControl | null | undefined,
  received: AnonymizableOf<unknown> | null | undefined,
): string | null {
  return control?.value == null ? (received?.displayValue ?? null) : null;
}
