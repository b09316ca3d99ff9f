import { Directive, output } from '@angular/core';

/**
 * A button inside a field acts at the start of a touch, so that the text keeps the focus and the keyboard stays open. A
 * mouse, the keyboard and a screen reader reach it by a click.
 */
@Directive({
  selector: 'button[tlmPress]',
  host: {
    type: 'button',
    '(touchstart)': 'press($event)',
    '(mousedown)': '$event.preventDefault()',
    '(click)': 'press($event)',
  },
})
export class PressDirective {
  readonly tlmPress = output<Event>();

  /** A touch whose default action is prevented is followed by no click. */
  protected press(event: Event): void {
    event.preventDefault();
    event.stopPropagation();
    this.tlmPress.emit(event);
  }
}
