import { ChangeDetectionStrategy, Component, computed, input } from '@angular/core';
import type { Quantity } from '@app/base/types';
import { FormattedPipe } from '../pipes/formatted.pipe';

/** The quantity beside a total; without one, the units that the total is made of. */
@Component({
  selector: 'tlm-total-quantity',
  imports: [FormattedPipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @if (isShown()) {
      {{ quantity() | formatted: { altText: units() } }}
    }
  `,
})
export class TotalQuantityComponent {
  readonly quantity = input<Quantity | null>();
  readonly units = input<string | readonly string[] | null>();

  protected readonly isShown = computed(() => {
    const quantity = this.quantity();
    return quantity ? quantity.amount > 0 : !!this.units()?.length;
  });
}
