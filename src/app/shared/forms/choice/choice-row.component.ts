/*
 * Lays out a projected box beside a title and an optional subtitle, all within one native label.
 * The browser itself passes a click on the texts to the box, so no handler is needed here. Both
 * texts are translated first and then set as markup.
 */
import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { InnerHTMLDirective } from '@app/shared/page/html/inner-html.directive';

/** A row with a check box or radio button inside its tags; the whole row is its target. */
@Component({
  selector: 'tlm-choice-row',
  imports: [InnerHTMLDirective, TranslatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <!-- The box comes with the content. -->
    <!-- eslint-disable-next-line @angular-eslint/template/label-has-associated-control -->
    <label>
      <ng-content />
      <span class="texts">
        <span class="title" [tlmInnerHTML]="title() | translate"></span>
        @if (subtitle(); as subtitle) {
          <span class="P2" [tlmInnerHTML]="subtitle | translate"></span>
        }
      </span>
    </label>
  `,
  styles: `
    :host {
      display: block;
    }
    label {
      /* Beside the middle of the first line, whose height grows with the text size. */
      --box-offset: calc((1.5rem - 24px) / 2);
      display: flex;
      gap: 14px;
      align-items: flex-start;
      min-height: 24px;
      padding-block: 10px;
      cursor: pointer;
    }
    :host(.marker-item) label {
      padding-block: 16px;
    }
    .texts {
      flex: 1;
      min-width: 0;
    }
    .title,
    .P2 {
      display: block;
      overflow-wrap: break-word;
    }
  `,
  // A translation key is no tooltip.
  host: { '[attr.title]': 'null' },
})
export class ChoiceRowComponent {
  /**
   * Shares its name with a native attribute: written as plain text in a template, it would also
   * stay on the host element, where the null binding removes it.
   */
  readonly title = input.required<string>();
  /**
   * Null, undefined and an empty text all leave out the second line.
   */
  readonly subtitle = input<string | null>();
}
