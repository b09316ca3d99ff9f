import { ChangeDetectionStrategy, Component, computed, input } from '@angular/core';
import { InnerHTMLDirective } from '@app/shared/page/html/inner-html.directive';

/** A field that is shown and not entered: its label over its value. */
@Component({
  selector: 'tlm-inline',
  imports: [InnerHTMLDirective],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @if (isShown()) {
      <div class="row" [class.template-view]="!label()">
        @if (label(); as label) {
          <p class="P2">{{ label }}</p>
        }
        <div class="value" [class.P1]="!label()" [tlmInnerHTML]="value()"></div>
      </div>
    }
  `,
  styles: `
    :host {
      display: block;
    }
    .row {
      padding-block: 12px 0;
    }
    .template-view {
      padding-block-start: 4px;
    }
    .value {
      overflow-wrap: break-word;
    }
    .row:not(.template-view) .value {
      min-height: 1.5rem;
      padding-block-end: 12px;
      border-block-end: 0.5px solid var(--ion-border-color);
    }
  `,
})
export class InlineComponent {
  readonly label = input<string | null>();
  /** May hold markup. */
  readonly value = input<string | null>();
  /** A read-only field without a value is not shown. */
  readonly readonly = input(false);

  protected readonly isShown = computed(() => !this.readonly() || !!this.value());
}
