import type { ValidatorFn } from '@angular/forms';
import { FormValidators } from '@app/shared/forms/model';

/** A quantity between the smallest that can be ordered and what is available. */
export function quantityLimits(min: number | null, max: number | null | undefined): ValidatorFn {
  return FormValidators.minMax(
    min,
    max,
    'orderEntry.error.AllocationQuantityNegative',
    'orderEntry.error.NoAvailableQuantity',
  );
}
