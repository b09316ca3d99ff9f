/*
 * Shows a login message in a modal page: an icon for its severity, then header, title and text,
 * each translated and set as HTML. Only the text is given the message's parameters.
 */
import { ChangeDetectionStrategy, Component, computed, input } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { type LoginMessage, LoginMessageSeverity } from '@app/store/auth/login-messages/login-message';
import { ModalPageComponent } from '@app/shared/modal/modal-page.component';
import { InnerHTMLDirective } from '@app/shared/page/html/inner-html.directive';
import { IconComponent } from '@app/shared/page/icon/icon.component';

/** One message of the platform in full. */
@Component({
  selector: 'tlm-maintenance-message-modal',
  imports: [IconComponent, InnerHTMLDirective, ModalPageComponent, TranslatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <tlm-modal-page>
      @if (message(); as message) {
        <tlm-icon [name]="icon()" />
        <p class="P2" [tlmInnerHTML]="message.header ?? '' | translate"></p>
        <h2 class="T2" [tlmInnerHTML]="message.title ?? '' | translate"></h2>
        <div class="P1" [tlmInnerHTML]="message.text ?? '' | translate: { args: message.parameters }"></div>
      }
    </tlm-modal-page>
  `,
  styles: `
    tlm-icon {
      --icon-size: 32px;
    }
    h2 {
      margin-block: 8px;
    }
  `,
})
export class MaintenanceMessageModalComponent {
  /**
   * May be null or not set, in which case the modal page is drawn without content.
   */
  readonly message = input<LoginMessage | null>();

  /**
   * Recomputed only when the message changes.
   */
  protected readonly icon = computed(() => {
    // Whatever is not INFORMATION gets the warning sign: ERROR leads to `icons-forms-warning.svg`,
    // INFORMATION to `icons-forms-info.svg`.
    const isInformation = this.message()?.severity === LoginMessageSeverity.INFORMATION;
    return `assets/icons/icons-forms-${isInformation ? 'info' : 'warning'}.svg`;
  });
}
