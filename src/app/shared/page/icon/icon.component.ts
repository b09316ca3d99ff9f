import { ChangeDetectionStrategy, Component, computed, effect, ElementRef, inject, input } from '@angular/core';
import { pictureOf } from './icon-pictures';

/**
 * A picture beside a text, hidden from screen readers: an icon of the toolkit by its name, or one of the app's own.
 * It is drawn together with its text. The toolkit's element would follow a frame later, and have the page laid out again.
 */
@Component({
  selector: 'tlm-icon',
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: '',
  styleUrl: './icon.component.css',
  host: { 'aria-hidden': 'true', '[class.directed]': 'pointsAlongText()' },
})
export class IconComponent {
  /** Such as "close", "edit-icon" or "assets/icons/edit-icon.svg". */
  readonly name = input.required<string | null | undefined>();

  protected readonly pointsAlongText = computed(() => /^(chevron|arrow)-(back|forward)/.test(this.name() ?? ''));

  constructor() {
    const host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    const source = computed(() => pictureOf(this.name() ?? ''));
    effect(() => {
      const picture = source()();
      // Until the next picture is there the last one stays: a tab would blink when it is chosen.
      if (picture !== undefined) {
        host.replaceChildren(picture?.cloneNode(true) ?? '');
      }
    });
  }
}
