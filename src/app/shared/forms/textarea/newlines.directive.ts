/*
 * Keeps a text area within its number of rows in two steps: Enter is refused once the rows are
 * used up, and text that arrives otherwise, such as by pasting, is cut afterwards.
 */
import { Directive, input, numberAttribute, output } from '@angular/core';

/** Limits the lines of a text area. */
@Directive({
  selector: 'textarea[tlmNewlines]',
  host: { '(keydown.enter)': 'refuseLine($event)', '(input)': 'cutLines($event)' },
})
export class NewlinesDirective {
  readonly rows = input(undefined, { transform: numberAttribute });
  /** The text without the lines that were too many. */
  readonly tlmTextCopy = output<string>();

  protected refuseLine(event: Event): void {
    const rows = this.rows();
    // With rows at 3, "a\nb\nc" already counts three lines, so a further Enter is refused.
    if (rows && (event.target as HTMLTextAreaElement).value.split('\n').length >= rows) {
      event.preventDefault();
    }
  }

  protected cutLines(event: Event): void {
    const rows = this.rows();
    const area = event.target as HTMLTextAreaElement;
    const lines = area.value.split('\n');
    if (!rows || lines.length <= rows) {
      return;
    }
    const caret = area.selectionEnd;
    event.preventDefault();
    // Keeps listeners that come later on this element from seeing the uncut text; tlmTextCopy
    // carries the cut one.
    event.stopImmediatePropagation();
    const text = lines.slice(0, rows).join('\n');
    area.value = text;
    this.tlmTextCopy.emit(text);
    // Assigning the value moves the caret, so it is put back; a position beyond the shortened text
    // ends up at its end.
    if (caret) {
      area.setSelectionRange(caret, caret);
    }
  }
}
