import { NgTemplateOutlet } from '@angular/common';
import { ChangeDetectionStrategy, Component, input, output } from '@angular/core';
import type { ToggleCustomEvent } from '@ionic/angular';
import { IonToggle } from '@ionic/angular/ion-toggle';
import { TranslatePipe } from '@ngx-translate/core';
import { InnerHTMLDirective } from '../html/inner-html.directive';
import { IconComponent } from '../icon/icon.component';

/** One row of a settings list: it opens something, or switches something on and off. */
@Component({
  selector: 'tlm-setting-item',
  imports: [IconComponent, InnerHTMLDirective, IonToggle, NgTemplateOutlet, TranslatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './setting-item.component.html',
  styleUrl: './setting-item.component.css',
})
export class SettingItemComponent {
  readonly label = input('');
  readonly values = input<readonly string[] | null>();
  readonly description = input<string | null>();
  readonly icon = input<string | null>();
  readonly toggle = input(false);
  readonly checked = input(false);
  readonly tlmClick = output<Event>();
  /** Its `detail.checked` is the new state; the page sets `checked` itself. */
  readonly tlmToggleChange = output<ToggleCustomEvent>();
}
