import { ChangeDetectionStrategy, Component, computed, input } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { formatted } from '@app/base/formatting';
import { FormattedPipe } from '@app/shared/page/pipes/formatted.pipe';
import type { PortfolioGroup } from '@app/store/portfolio/portfolio-summary';

/** What a portfolio is worth, on one line whatever its length. */
@Component({
  selector: 'tlm-portfolio-total',
  imports: [FormattedPipe, TranslatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @if (portfolio()) {
      @if (title(); as title) {
        <div class="P1">{{ title | translate }}</div>
      }
      @if (total(); as total) {
        <div class="F1" [style.--chars]="total.length">{{ total }}</div>
      }
      @if (subtitle(); as subtitle) {
        <div class="P1">{{ subtitle | translate }}</div>
      }
      @if (portfolio()?.total?.[1]; as second) {
        <div class="P1">
          <bdi class="amount">{{ second.total | formatted }}</bdi> {{ second.text }}
        </div>
      }
    }
  `,
  styles: `
    :host {
      display: block;
    }
    .P1 {
      color: var(--muted);
    }
  `,
})
export class PortfolioTotalComponent {
  readonly portfolio = input<PortfolioGroup | null>();
  /** Translation keys; an empty one leaves its line out. */
  readonly title = input('');
  readonly subtitle = input('');

  protected readonly total = computed(() => formatted(this.portfolio()?.total?.[0]?.total));
}
