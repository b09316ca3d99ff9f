import { ChangeDetectionStrategy, Component, computed, input } from '@angular/core';
import { InnerHTMLDirective } from '../page/html/inner-html.directive';

/** A text that may hold markup. Most do not, and cleaning each of them would make long tables stutter. */
@Component({
  selector: 'tlm-table-text',
  imports: [InnerHTMLDirective],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @if (hasMarkup()) {
      <span [tlmInnerHTML]="text()"></span>
    } @else {
      {{ text() }}
    }
  `,
  host: { '[class.text-place]': 'hasMarkup()' },
})
export class TableTextComponent {
  readonly text = input.required<string | null | undefined>();

  protected readonly hasMarkup = computed(() => /[<&]/.test(this.text() ?? ''));
}
