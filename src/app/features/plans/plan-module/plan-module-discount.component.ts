import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import type { Quantity } from '@app/base/types';
import { InnerHTMLDirective } from '@app/shared/page/html/inner-html.directive';
import { IconComponent } from '@app/shared/page/icon/icon.component';
import { FormattedPipe } from '@app/shared/page/pipes/formatted.pipe';

/** Tells by how much the participant buys below the market price. */
@Component({
  selector: 'tlm-plan-module-discount',
  imports: [FormattedPipe, IconComponent, InnerHTMLDirective, TranslatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <tlm-icon name="diamond-outline" />
    <span
      class="V2"
      [tlmInnerHTML]="'planDetails.text.DiscountInformation' | translate: { args: [discountPercentage() | formatted] }"
    ></span>
  `,
  styles: `
    :host {
      display: flex;
      align-items: center;
      gap: 10px;
      padding: 12px 16px;
      border-radius: var(--r-card);
      background: var(--plan-shade);
    }
    tlm-icon {
      --icon-size: 20px;
      animation: swing 0.8s ease-in-out 3s 3;
    }
    @keyframes swing {
      25% {
        rotate: 15deg;
      }
      75% {
        rotate: -15deg;
      }
    }
    @media (prefers-reduced-motion: reduce) {
      tlm-icon {
        animation: none;
      }
    }
  `,
})
export class PlanModuleDiscountComponent {
  readonly discountPercentage = input<Quantity | null>();
}
