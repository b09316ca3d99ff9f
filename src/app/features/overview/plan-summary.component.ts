import { ChangeDetectionStrategy, Component, computed, input, output } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { PlanDetailsView } from '@app/base/enums';
import type { PlanSummary, PlanSummaryEntry } from '@app/store/plan-summary/plan-summary';
import { AmountComponent } from '@app/shared/page/amount/amount.component';
import { IconComponent } from '@app/shared/page/icon/icon.component';
import { FormattedPipe } from '@app/shared/page/pipes/formatted.pipe';
import { TotalQuantityComponent } from '@app/shared/page/total-breakdown/total-quantity.component';

/** One plan in its colour: what is available, what is locked and what it is worth. */
@Component({
  selector: 'tlm-plan-summary',
  imports: [AmountComponent, FormattedPipe, IconComponent, TotalQuantityComponent, TranslatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './plan-summary.component.html',
  styleUrl: './plan-summary.component.css',
  host: { '[class]': `'plan' + (planSummary()?.planIndex ?? 1)` },
})
export class PlanSummaryComponent {
  readonly planSummary = input<PlanSummary | null>();
  readonly tlmClick = output<void>();

  protected readonly total = computed<PlanSummaryEntry | undefined>(() => this.entriesOfType('TOTAL')[0]);
  protected readonly available = computed(() => this.entriesOfType('AVAILABLE'));
  protected readonly locked = computed(() => this.entriesOfType('LOCKED'));
  protected readonly canOpenDetails = computed(() => {
    const plan = this.planSummary();
    return !!plan && plan.planDetailsView !== PlanDetailsView.NONE;
  });

  protected onClick(): void {
    if (this.canOpenDetails()) {
      this.tlmClick.emit();
    }
  }

  private entriesOfType(type: string): PlanSummaryEntry[] {
    return this.planSummary()?.entries?.filter((entry) => entry.type === type) ?? [];
  }
}
