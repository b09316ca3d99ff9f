import { ChangeDetectionStrategy, Component, computed, input } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { FormattedPipe } from '@app/shared/page/pipes/formatted.pipe';
import type { VehicleTotal } from '@app/store/plan-groups/plan-groups';

interface ComplexTotal {
  value?: unknown;
  quantity?: unknown;
  appreciation?: { appreciation?: unknown } | null;
}

/** One total of a holding, with the quantity or the appreciation that belongs to it. */
@Component({
  selector: 'tlm-vehicle-total',
  imports: [FormattedPipe, TranslatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @let text = value() | formatted;
    @if (label(); as label) {
      <p class="line P1">
        <span>{{ label | translate }}</span>
        <span class="amount fitting" [style.--chars]="text.length">{{ text }}</span>
      </p>
    } @else {
      <p class="amount" [class.large]="isLarge()" [style.--chars]="text.length">{{ text }}</p>
    }
    @if (quantityOrAppreciation(); as second) {
      <p class="P2" [class.end]="label()">{{ second | formatted: { signed: isAppreciationInTotal() } }}</p>
    }
  `,
  styles: `
    :host {
      display: block;
    }
    .large {
      font-size: min(1.625rem, calc((100cqi - 2 * var(--inset) - 40px) / var(--chars) / 0.6));
      line-height: 2rem;
      font-weight: 700;
      letter-spacing: -0.02em;
    }
    .end {
      text-align: end;
    }
  `,
})
export class VehicleTotalComponent {
  /** Translation key. */
  readonly label = input<string | null>();
  readonly total = input.required<VehicleTotal>();

  private readonly complex = computed(() => (this.total().isComplex ? (this.total().value as ComplexTotal) : null));
  protected readonly value = computed(() => (this.complex() ? this.complex()?.value : this.total().value));
  protected readonly isLarge = computed(() => this.total().isComplex && this.total().isMainTotal);
  protected readonly isAppreciationInTotal = computed(() => !!this.complex()?.appreciation);
  protected readonly quantityOrAppreciation = computed(
    () => this.complex()?.quantity ?? this.complex()?.appreciation?.appreciation ?? null,
  );
}
