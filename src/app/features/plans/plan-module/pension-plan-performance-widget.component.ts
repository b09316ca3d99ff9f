/*
 * Shows the performance value of a pension plan, coloured by its level, next to a button that asks
 * for another range. Nothing is drawn without a range. The component does not change the range
 * itself: it emits tlmEditClick and shows whatever the input brings next.
 */
import { ChangeDetectionStrategy, Component, computed, input, output } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { PlanPerformanceType } from '@app/base/enums';
import type { PlanPerformanceRange } from '@app/store/plan-details/plan-details';
import { ButtonComponent } from '@app/shared/page/button/button.component';
import { WidgetCardComponent } from '@app/shared/page/cards/widget-card.component';
import { AddSuffixPipe } from '@app/shared/page/pipes/add-suffix.pipe';
import { FormattedPipe } from '@app/shared/page/pipes/formatted.pipe';

/** How the strategy of a pension plan has performed over the chosen range. */
@Component({
  selector: 'tlm-pension-plan-performance-widget',
  imports: [AddSuffixPipe, ButtonComponent, FormattedPipe, TranslatePipe, WidgetCardComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @if (performanceRange(); as range) {
      <tlm-widget-card title="planDetails.label.Performance">
        <p
          class="T2 figure"
          [class]="'level' + (range.level ?? 0)"
          [class.positive]="isPositive()"
          [class.negative]="isNegative()"
        >
          {{ range.value | formatted: { signed: true } }}
        </p>
        <div class="range">
          <span class="P2">{{ 'planDetails.label.Performance' | addSuffix: range.type | translate }}</span>
          <tlm-button kind="worker" size="small" (tlmClick)="tlmEditClick.emit()">
            @if (range.type === periodType) {
              {{ range.range?.from | formatted }} - {{ range.range?.to | formatted }}
            } @else {
              {{ 'planDetails.link.Edit' | translate }}
            }
          </tlm-button>
        </div>
      </tlm-widget-card>
    }
  `,
  styles: `
    :host {
      display: block;
      --card-background: var(--card) url('/assets/bg/performance.svg') right 20px top 16px / auto 64px no-repeat;
    }
    .range {
      display: flex;
      flex-wrap: wrap;
      align-items: center;
      justify-content: space-between;
      gap: 4px 16px;
    }
    .positive {
      color: var(--success);
    }
    .negative {
      color: var(--danger);
    }
    .level-1,
    .level-2 {
      color: var(--warning);
    }
  `,
})
export class PensionPlanPerformanceWidgetComponent {
  /**
   * The level also becomes a class name, "level" plus the number. Thus -1 gives level-1, whose
   * warning colour comes later in the styles than the danger colour of negative and replaces it;
   * the same holds for -2, while -3 stays in the danger colour.
   */
  readonly performanceRange = input<PlanPerformanceRange | null>();
  readonly tlmEditClick = output<void>();

  /**
   * A template reaches only members of its class, so the enum value is repeated here. For this
   * type the button shows the dates from and to, for others the edit text.
   */
  protected readonly periodType = PlanPerformanceType.PERIOD;
  /**
   * The colour follows the level and not the sign of the value shown. A missing level counts as 0,
   * which is neither positive nor negative.
   */
  protected readonly isPositive = computed(() => (this.performanceRange()?.level ?? 0) > 0);
  protected readonly isNegative = computed(() => (this.performanceRange()?.level ?? 0) < 0);
}
