import { ChangeDetectionStrategy, Component, computed, input } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import type { PortfolioGroup } from '@app/store/portfolio/portfolio-summary';
import { AmountComponent } from '@app/shared/page/amount/amount.component';

/** What a portfolio is worth, on one line whatever its length. */
@Component({
  selector: 'tlm-portfolio-total',
  imports: [AmountComponent, TranslatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @if (portfolio()) {
      @if (title(); as title) {
        <div class="P1">
          <span>{{ title | translate }}</span>
        </div>
      }
      @if (total(); as total) {
        <div class="F1" [tlmAmount]="total"></div>
      }
      @if (subtitle(); as subtitle) {
        <div class="P1">
          <span>{{ subtitle | translate }}</span>
        </div>
      }
      @if (second(); as second) {
        <div class="P1">
          <bdi [tlmAmount]="second.total"></bdi>&ngsp;<span>{{ second.text }}</span>
        </div>
      }
    }
  `,
  host: { '[class.compact]': 'compact()' },
  styles: `
    :host {
      display: block;
    }
    .P1 {
      color: var(--muted);
    }
    /* One line: its words may be cut, but an amount that is too long wraps out of sight as a whole. */
    :host(.compact) .P1 {
      display: flex;
      flex-wrap: wrap;
      column-gap: 0.25em;
      overflow: hidden;
      height: 1.5rem;
    }
    :host(.compact) .P1::before {
      content: '';
      height: 1.5rem;
      margin-inline-end: -0.25em;
    }
    :host(.compact) span {
      flex: 1 1 0;
      overflow: hidden;
      min-width: 0;
      text-overflow: ellipsis;
      white-space: nowrap;
    }
  `,
})
export class PortfolioTotalComponent {
  readonly portfolio = input<PortfolioGroup | null>();
  /** Translation keys; an empty one leaves its line out. */
  readonly title = input('');
  readonly subtitle = input('');
  /** Leaves room for one line beside the total. */
  readonly compact = input(false);

  protected readonly total = computed(() => this.portfolio()?.total?.[0]?.total);
  protected readonly second = computed(() => {
    const hasNoRoom = this.compact() && (this.title() || this.subtitle());
    return hasNoRoom ? null : this.portfolio()?.total?.[1];
  });
}
