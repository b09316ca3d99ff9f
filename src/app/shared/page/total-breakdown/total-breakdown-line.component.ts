import { ChangeDetectionStrategy, Component, computed, input, linkedSignal } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import type { BreakdownDataEntry } from '@app/interaction/display/breakdown-data';
import { AmountComponent } from '../amount/amount.component';
import { AnimationDirective } from '../animations/animation.directive';
import { breakdownColour } from './breakdown-colour';

/** One part of a total: its title, and its value once the line is expanded. */
@Component({
  selector: 'tlm-total-breakdown-line',
  imports: [AmountComponent, AnimationDirective, TranslatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @let entry = data();
    <div [class]="entry.cssClass" [class.expanded]="expanded()" [style.--part]="colour()">
      @if (expanded()) {
        <div class="line">
          <span class="P1">{{ entry.title | translate }}</span>
          <span class="T5" tlmAnimation="fade" [tlmAmount]="entry.value"></span>
        </div>
      } @else {
        <span class="L6"
          >{{ entry.title | translate }}{{ entry.subtitle ? ': ' + (entry.subtitle | translate) : '' }}</span
        >
      }
      @if (expanded() && entry.subtitle) {
        <div class="P2" tlmAnimation="scaleHeight" [animatesEntrance]="hasBeenClosed()">
          {{ entry.subtitle | translate }}
        </div>
      }
    </div>
  `,
  styles: `
    :host {
      display: block;
      --line-label: var(--text);
    }
    div[class] {
      overflow-wrap: break-word;
    }
    :host > div {
      position: relative;
      padding-block: 4px;
      padding-inline-start: 18px;
    }
    :host > div::before {
      content: '';
      position: absolute;
      inset-block-start: calc(4px + (1.25rem - 10px) / 2);
      inset-inline-start: 0;
      width: 10px;
      height: 10px;
      border-radius: 3px;
      background: var(--part, transparent);
    }
    .L6 {
      display: block;
    }
    :host > .expanded {
      padding-block: 10px;
    }
    :host > .expanded::before {
      inset-block-start: calc(10px + (1.5rem - 10px) / 2);
    }
  `,
  host: { '[class.expanded]': 'expanded()' },
})
export class TotalBreakdownLineComponent {
  readonly data = input.required<BreakdownDataEntry>();
  readonly expanded = input(false);

  /** What is open from the start comes with its page. */
  protected readonly hasBeenClosed = linkedSignal<boolean, boolean>({
    source: this.expanded,
    computation: (expanded, previous) => !expanded || !!previous?.value,
  });
  protected readonly colour = computed(() => breakdownColour(this.data().cssClass));
}
