/*
 * Shows a total that is either a plain value or, if isComplex is set, an object holding the value
 * along with a quantity or an appreciation. The computed signals unpack both shapes, so the
 * template deals with one main amount and an optional second line. A label puts the amount in a
 * row beside its text; without one the amount stands alone and may be large.
 */
import { ChangeDetectionStrategy, Component, computed, input } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import type { VehicleTotal } from '@app/store/plan-groups/plan-groups';
import { AmountComponent } from '@app/shared/page/amount/amount.component';
import { FormattedPipe } from '@app/shared/page/pipes/formatted.pipe';

interface ComplexTotal {
  value?: unknown;
  quantity?: unknown;
  appreciation?: { appreciation?: unknown } | null;
}

/** One total of a holding, with the quantity or the appreciation that belongs to it. */
@Component({
  selector: 'tlm-vehicle-total',
  imports: [AmountComponent, FormattedPipe, TranslatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @if (label(); as label) {
      <p class="line P1">
        <span>{{ label | translate }}</span>
        <span [tlmAmount]="value()"></span>
      </p>
    } @else {
      <p [class.T2]="isLarge()" [tlmAmount]="value()"></p>
    }
    @if (quantityOrAppreciation(); as second) {
      <p class="P2" [class.end]="label()">{{ second | formatted: { signed: isAppreciationInTotal() } }}</p>
    }
  `,
  styles: `
    :host {
      display: block;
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

  /**
   * The cast rests on isComplex alone; nothing checks the shape. For a plain total this is null,
   * and the signals below fall back on that.
   */
  private readonly complex = computed(() => (this.total().isComplex ? (this.total().value as ComplexTotal) : null));
  protected readonly value = computed(() => (this.complex() ? this.complex()?.value : this.total().value));
  protected readonly isLarge = computed(() => this.total().isComplex && this.total().isMainTotal);
  protected readonly isAppreciationInTotal = computed(() => !!this.complex()?.appreciation);
  protected readonly quantityOrAppreciation = computed(
    () => this.complex()?.quantity ?? this.complex()?.appreciation?.appreciation ?? null,
  );
}
