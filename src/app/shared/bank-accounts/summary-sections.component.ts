/*
 * Shows a list of sections, each as an optional heading and a description list of translated
 * labels and formatted values. A section without entries shows its heading alone, and a null or
 * undefined list shows nothing. Each value goes through the formatted pipe first and toMarkup
 * second, and the result is handed to the element as markup.
 */
import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import type { SummarySection } from '@app/store/bank-accounts/summary-section';
import { InnerHTMLDirective } from '../page/html/inner-html.directive';
import { FormattedPipe } from '../page/pipes/formatted.pipe';

/** What a wizard is about to save, in sections of labels and values. */
@Component({
  selector: 'tlm-summary-sections',
  imports: [FormattedPipe, InnerHTMLDirective, TranslatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @for (section of sections(); track $index) {
      @if (section.title; as title) {
        <h2 class="section-title">{{ title | translate }}</h2>
      }
      @if (section.entries.length) {
        <dl class="card">
          @for (entry of section.entries; track $index) {
            <div>
              <dt class="P2">{{ entry.label | translate }}</dt>
              <dd [tlmInnerHTML]="toMarkup(entry.value | formatted)"></dd>
            </div>
          }
        </dl>
      }
    }
  `,
  styles: `
    :host {
      display: block;
      margin-block-end: 12px;
    }
    .section-title:first-child {
      margin-block-start: 0;
    }
    dl {
      margin: 0;
      padding-inline: 20px;
    }
    dl + dl {
      margin-block-start: 12px;
    }
    dl > div {
      min-height: 2.75rem;
      padding-block: 12px;
    }
    dl > div + div {
      border-block-start: 0.5px solid rgba(18, 38, 58, 0.16);
    }
    dd {
      margin: 2px 0 0;
      font-weight: 500;
      overflow-wrap: anywhere;
    }
  `,
})
export class SummarySectionsComponent {
  readonly sections = input<readonly SummarySection[] | null>();

  /**
   * A plain line break would collapse to a space in HTML, so each becomes a br element: "A\nB" is
   * shown on two lines. Breaks that the pipe puts in count too, as it runs before.
   */
  protected toMarkup(text: string): string {
    return text.replaceAll('\n', '<br>');
  }
}
