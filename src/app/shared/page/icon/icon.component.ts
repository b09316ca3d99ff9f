import { ChangeDetectionStrategy, Component, computed, input } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import './toolkit-icons';

/** A picture beside a text, hidden from screen readers: an icon of the toolkit by its name, or one of the app's own. */
@Component({
  selector: 'tlm-icon',
  imports: [IonIcon],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `<ion-icon aria-hidden="true" [name]="toolkitName()" [src]="file()" />`,
  styleUrl: './icon.component.css',
  host: { 'aria-hidden': 'true', '[class.directed]': 'pointsAlongText()' },
})
export class IconComponent {
  /** Such as "close", "edit-icon" or "assets/icons/edit-icon.svg". */
  readonly name = input.required<string | null | undefined>();

  protected readonly file = computed(() => {
    const name = this.name() ?? '';
    if (name.includes('/')) {
      return name;
    }
    return ownIcon.test(name) ? `assets/icons/${name}.svg` : undefined;
  });
  protected readonly toolkitName = computed(() => (this.file() ? undefined : (this.name() ?? undefined)));
  protected readonly pointsAlongText = computed(() => /^(chevron|arrow)-(back|forward)/.test(this.name() ?? ''));
}

/** Names of the app's own pictures that pages give without their folder. */
const ownIcon =
  /^(feedback-shield|send-to|menu-.+|link-device|close-grey|download-install|laptop|biometric-icon-.+|.+-icon|event-.+|plan-(available|locked))$/;
