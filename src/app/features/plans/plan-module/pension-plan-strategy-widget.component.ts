/*
 * Turns the totals and subtotals of a strategy, which come as records keyed by label, into lines
 * of label and amount. Both go through linesOf, so they are treated alike; the totals fill the
 * body of the card and the subtotals a footer that exists only if there are any.
 */
import { ChangeDetectionStrategy, Component, computed, input } from '@angular/core';
import { valueOfTotal, type PlanVehicleEntry } from '@app/store/plan-details/plan-details';
import { AmountComponent } from '@app/shared/page/amount/amount.component';
import { WidgetCardComponent } from '@app/shared/page/cards/widget-card.component';

/** The strategy in which a pension plan is invested, with its totals in the order of the server. */
@Component({
  selector: 'tlm-pension-plan-strategy-widget',
  imports: [AmountComponent, WidgetCardComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <tlm-widget-card>
      <h3 header class="T5">{{ entry()?.vehicle }}</h3>
      @for (total of totals(); track $index) {
        <p class="line P1">
          <span>{{ total.label }}</span>
          <b [tlmAmount]="total.value"></b>
        </p>
      }
      @if (subTotals().length) {
        <div footer>
          @for (total of subTotals(); track $index) {
            <p class="line">
              <span>{{ total.label }}</span>
              <span [tlmAmount]="total.value"></span>
            </p>
          }
        </div>
      }
    </tlm-widget-card>
  `,
  styles: `
    :host {
      display: block;
    }
    b {
      font-weight: 600;
    }
  `,
})
export class PensionPlanStrategyWidgetComponent {
  readonly entry = input<PlanVehicleEntry | null>();

  protected readonly totals = computed(() => linesOf(this.entry()?.totals));
  protected readonly subTotals = computed(() => linesOf(this.entry()?.subTotals));
}

/**
 * The keys serve as labels and are shown without translation. A missing record gives an empty
 * list, so the template needs no check for null.
 */
function linesOf(totals: PlanVehicleEntry['totals']): { label: string; value: unknown }[] {
  // Object.entries keeps the order in which the keys were added, except that keys that look like
  // whole numbers come first, in ascending order.
  return Object.entries(totals ?? {}).map(([label, total]) => ({ label, value: valueOfTotal(total) }));
}
