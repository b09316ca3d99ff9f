import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import { SpinnerTypes } from '@ionic/core/components';
import { IonSpinner } from '@ionic/angular/ion-spinner';

/** The busy indicator, inline or over the whole content of a page. */
@Component({
  selector: 'tlm-spinner',
  imports: [IonSpinner],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: '<ion-spinner aria-hidden="true" [name]="name()" />',
  styles: `
    :host {
      display: inline-flex;
      color: var(--accent);
    }
    :host(.fullscreen) {
      position: absolute;
      inset: 0;
      align-items: center;
      justify-content: center;
    }
    ion-spinner {
      color: inherit;
    }
  `,
  host: { '[class.fullscreen]': 'fullscreen()', '[attr.slot]': `fullscreen() ? 'fixed' : ''` },
})
export class SpinnerComponent {
  readonly fullscreen = input(false);
  readonly name = input<SpinnerTypes>('crescent');
}
