import { ChangeDetectionStrategy, Component, inject, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { filter } from 'rxjs';
import { AppActiveState } from '@app/server/session/application.actions';
import { AuthFacade } from '@app/store/auth/auth.facade';
import { AuthStep } from '@app/store/auth/flow/auth-step';
import type { LoginMessage } from '@app/store/auth/login-messages/login-message';
import { LoginMessagesFacade } from '@app/store/auth/login-messages/login-messages.facade';
import { NotificationContentComponent } from '@app/shared/page/messages/notification-content.component';
import { FlowStepComponent } from '@app/shared/wizard/flow-step.component';

/** Tells why nobody can log in, and starts the app anew when the outage is over. */
@Component({
  selector: 'tlm-outage',
  imports: [FlowStepComponent, NotificationContentComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <tlm-flow-step [name]="step" [headerTemplate]="header" />
    <ng-template #header><tlm-notification-content [message]="message()" /></ng-template>
  `,
})
export class OutageComponent {
  protected readonly step = AuthStep.OUTAGE;
  protected readonly message = signal<LoginMessage | null>(null);

  constructor() {
    const authFacade = inject(AuthFacade);
    const loginMessagesFacade = inject(LoginMessagesFacade);
    loginMessagesFacade.criticalMessage$.pipe(takeUntilDestroyed()).subscribe((message) => {
      if (message) {
        this.message.set(message);
      } else {
        authFacade.reloadApp(true);
      }
    });
    loginMessagesFacade.appState$
      .pipe(
        filter((state) => state === AppActiveState.FOREGROUND),
        takeUntilDestroyed(),
      )
      .subscribe(() => loginMessagesFacade.refreshMessages());
  }
}
