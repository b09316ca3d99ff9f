import { ChangeDetectionStrategy, Component, computed, input, output } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { IconComponent } from '../icon/icon.component';

/** The part of a card that acts as a button. */
export const WidgetCardButtonArea = { FULL: 'full', HEADER: 'header', NONE: 'none' } as const;
export type WidgetCardButtonArea = (typeof WidgetCardButtonArea)[keyof typeof WidgetCardButtonArea];

let lastNumber = 0;

/**
 * A card of header, body and footer, of which a chosen area acts as a button. Taps are taken by the area itself; the
 * button behind its content is what the keyboard and screen readers reach, so that the card may hold further controls.
 */
@Component({
  selector: 'tlm-widget-card',
  imports: [IconComponent, TranslatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './widget-card.component.html',
  styleUrl: './widget-card.component.css',
  // A translation key is no tooltip.
  host: { '[attr.title]': 'null' },
})
export class WidgetCardComponent {
  readonly buttonArea = input<WidgetCardButtonArea>(WidgetCardButtonArea.NONE);
  readonly title = input<string | null>();
  /** Shows or hides the chevron; when unset, cards that act as a button have one. */
  readonly detail = input<boolean | null>();
  readonly tlmClick = output<Event>();

  protected readonly id = `tlm-widget-card-${lastNumber++}`;
  protected readonly hasDetail = computed(
    () => this.detail() || (this.buttonArea() !== WidgetCardButtonArea.NONE && this.detail() !== false),
  );

  protected tap(event: Event, area: WidgetCardButtonArea): void {
    const control = (event.target as Element).closest('a, button, input, select, textarea');
    if (this.buttonArea() === area && (!control || control.classList.contains('cover'))) {
      this.tlmClick.emit(event);
    }
  }
}
