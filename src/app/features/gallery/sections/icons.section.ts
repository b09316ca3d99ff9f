import { ChangeDetectionStrategy, Component } from '@angular/core';
import { IconComponent } from '@app/shared/page/icon/icon.component';

@Component({
  selector: 'tlm-icons-section',
  imports: [IconComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <ul>
      @for (name of names; track name) {
        <li><tlm-icon [name]="name" />{{ name }}</li>
      }
    </ul>
  `,
  styles: `
    li {
      display: flex;
      gap: 16px;
      padding-block: 6px;
      overflow-wrap: anywhere;
    }
  `,
})
export class IconsSection {
  protected readonly names = [
    ...['chevron-back', 'chevron-forward', 'chevron-down', 'close', 'close-circle', 'help-circle', 'add-circle'],
    ...['information-circle', 'notifications-outline', 'options-outline', 'trash-outline', 'reader-outline'],
    ...['menu-password-default', 'feedback-shield', 'biometric-icon-face', 'history-icon', 'event-expiry'],
    ...['plan-available', 'plan-locked', 'assets/icons/edit-icon.svg', 'assets/icons/plus-icon.svg'],
    ...['assets/icons/menu-documents-default.svg', 'assets/icons/menu-overview-selected.svg'],
  ];
}
