/*
 * Draws one notification as a button with an icon for its severity and a translated header, and
 * emits the notification when pressed. Whether it is unread comes from the parent and not from the
 * notification, and changes only the styling.
 */
import { ChangeDetectionStrategy, Component, computed, input, output } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { tableOf } from '@app/base/types';
import { LoginMessageSeverity } from '@app/store/auth/login-messages/login-message';
import type { Notification } from '@app/store/notifications/notification';
import { InnerHTMLDirective } from '@app/shared/page/html/inner-html.directive';
import { IconComponent } from '@app/shared/page/icon/icon.component';

/**
 * Severities without an entry get the default icon from the computed below. The colour is
 * separate: the template puts the lower-cased severity on the icon as a class, and the styles know
 * information and warning.
 */
const severityIcons: Partial<Record<LoginMessageSeverity, string>> = tableOf({
  [LoginMessageSeverity.INFORMATION]: 'information-circle',
  [LoginMessageSeverity.WARNING]: 'warning',
});

/** One notification in the list. */
@Component({
  selector: 'tlm-notification-widget',
  imports: [IconComponent, InnerHTMLDirective, TranslatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @if (notification(); as notification) {
      <button class="row-item" type="button" [class.unread]="unread()" (click)="tlmClick.emit(notification)">
        <tlm-icon [name]="icon()" [class]="notification.severity?.toLowerCase()" />
        <span [tlmInnerHTML]="notification.header ?? '' | translate"></span>
        <tlm-icon name="chevron-forward" />
      </button>
    }
  `,
  styles: `
    :host {
      position: relative;
      display: block;
    }
    :host:not(:first-child)::before {
      content: '';
      position: absolute;
      z-index: 1;
      inset-block-start: 0;
      inset-inline: 56px 0;
      border-block-start: 0.5px solid rgba(18, 38, 58, 0.16);
    }
    .unread {
      background: var(--info-tint);
      font-weight: 600;
    }
    tlm-icon.information {
      color: var(--info);
    }
    tlm-icon.warning {
      color: var(--warning);
    }
  `,
})
export class NotificationWidgetComponent {
  /**
   * Null and undefined both leave the host without a button, so an emitted notification is always
   * a real one.
   */
  readonly notification = input<Notification | null>();
  readonly unread = input(false);
  readonly tlmClick = output<Notification>();

  /**
   * A missing severity is looked up as ERROR, which has no entry above, so it ends at
   * 'help-circle'. WARNING gives 'warning'.
   */
  protected readonly icon = computed(
    () => severityIcons[this.notification()?.severity ?? LoginMessageSeverity.ERROR] ?? 'help-circle',
  );
}
