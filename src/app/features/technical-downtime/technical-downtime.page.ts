/*
 * Shows a fixed error message with a single button that leads back to the login. The message is a
 * constant of this module, so the page reads nothing from the store; the button's click goes to
 * the facade, which dispatches the reload.
 */
import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import type { Routes } from '@angular/router';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { TranslatePipe } from '@ngx-translate/core';
import { type LoginMessage, LoginMessageSeverity } from '@app/store/auth/login-messages/login-message';
import { ButtonComponent } from '@app/shared/page/button/button.component';
import { LoadableDirective } from '@app/shared/page/button/loadable.directive';
import { NotificationContentComponent } from '@app/shared/page/messages/notification-content.component';
import { TechnicalDowntimeFacade } from './technical-downtime.facade';

/**
 * Header, title and text are translation keys and not finished wording, so a change of text
 * belongs in the translations.
 */
const message: LoginMessage = {
  header: 'global.label.TechnicalError',
  title: 'global.title.TechnicalDowntime',
  text: 'global.text.TechnicalDowntime',
  severity: LoginMessageSeverity.ERROR,
};

/** Takes the place of the login while the platform can't be reached. */
@Component({
  selector: 'tlm-technical-downtime',
  imports: [ButtonComponent, IonContent, IonFooter, LoadableDirective, NotificationContentComponent, TranslatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <div class="status-bar"></div>
    <ion-content>
      <tlm-notification-content [message]="message" />
    </ion-content>
    <ion-footer class="no-separator">
      <tlm-button tlmLoadable name="return-to-login" kind="boss" (tlmClick)="technicalDowntimeFacade.returnToLogin()">{{
        'login.button.ReturnToLogin' | translate
      }}</tlm-button>
    </ion-footer>
  `,
  styles: `
    /* The signs of the status bar are light on this page. */
    .status-bar {
      flex: none;
      height: var(--ion-safe-area-top, 0);
      background: var(--ink);
    }
    ion-content {
      --padding-top: 24px;
    }
    ion-footer {
      padding: 8px var(--inset) max(16px, var(--ion-safe-area-bottom, 0px));
    }
  `,
})
export class TechnicalDowntimePage {
  /**
   * Protected and not private, because the template calls returnToLogin() on it directly.
   */
  protected readonly technicalDowntimeFacade = inject(TechnicalDowntimeFacade);
  /**
   * A template sees only members of its class, so the module's constant has to be passed on
   * through a field.
   */
  protected readonly message = message;
}

/**
 * The empty path puts the page at the very address under which these routes are mounted.
 */
export const technicalDowntimeRoutes: Routes = [{ path: '', component: TechnicalDowntimePage }];
