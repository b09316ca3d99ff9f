/*
 * Shows the steps of a calculation as lines in a modal page, each with an optional translated name
 * and an amount. The lines are derived from the input and follow it when it changes.
 */
import { ChangeDetectionStrategy, Component, computed, input } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import type { NamedValue } from '@app/base/types';
import { ModalPageComponent } from '@app/shared/modal/modal-page.component';
import { AmountComponent } from '@app/shared/page/amount/amount.component';

/** Works out one value of a contribution step by step; the last line is the result. */
@Component({
  selector: 'tlm-contribution-history-details',
  imports: [AmountComponent, ModalPageComponent, TranslatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <tlm-modal-page title="planDetails.title.CalculationDetails">
      @for (line of lines(); track $index) {
        <p class="line P1" [class.total]="line.isTotal">
          <span>{{ line.value.name && (line.value.name | translate) }}</span>
          <span [tlmAmount]="line.value"></span>
        </p>
      }
    </tlm-modal-page>
  `,
  styles: `
    .line {
      padding-block: 6px;
    }
    .total {
      --line-label: var(--text);
      margin-block-start: 6px;
      padding-block-start: 12px;
      border-block-start: 0.5px solid rgba(18, 38, 58, 0.16);
      font-weight: 600;
    }
  `,
})
export class ContributionHistoryDetailsComponent {
  readonly details = input<readonly NamedValue[]>([]);

  /**
   * The total is marked before lines without an amount are dropped, so the order of map and filter
   * matters. Of three values whose second has no amount, two lines remain and the third is still
   * the total. An amount of 0 is kept, since only null and undefined are filtered out.
   */
  protected readonly lines = computed(() =>
    this.details()
      .map((value, position, all) => ({ value, isTotal: position === all.length - 1 }))
      .filter(({ value }) => value.amount !== null && value.amount !== undefined),
  );
}
