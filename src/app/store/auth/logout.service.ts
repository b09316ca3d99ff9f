import { inject, Injectable } from '@angular/core';
import { Store } from '@ngxs/store';
import { AlertQueue } from '@app/server/actions/alert.actions';
import { AppService } from '@app/server/session/app.service';
import { getLastActionedAlert } from '@app/interaction/alert/alert.actions';

/** A button with one of these actions logs out, whichever alert it belongs to. */
export const LogoutAlertAction = {
  WITH_CONFIRMATION: 'logout-with-confirmation',
  WITHOUT_CONFIRMATION: 'logout-without-confirmation',
} as const;

/** Texts are translation keys. */
export interface LogoutQuestion {
  title?: string;
  subtitle?: string;
  primaryButtonText?: string;
  secondaryButtonText?: string;
  secondaryButtonClass?: string;
}

const defaultQuestion: LogoutQuestion = {
  title: 'global.title.LogoutConfirmation',
  primaryButtonText: 'global.button.Cancel',
  secondaryButtonText: 'global.button.LogoutButton',
  secondaryButtonClass: 'destructive',
};

/** Logs the participant out, at once or after a question. */
@Injectable({ providedIn: 'root' })
export class LogoutService {
  private readonly store = inject(Store);
  private readonly appService = inject(AppService);

  constructor() {
    const logoutActions: unknown[] = Object.values(LogoutAlertAction);
    this.store.select(getLastActionedAlert).subscribe(({ isShowing, action }) => {
      if (!isShowing && logoutActions.includes(action)) {
        this.logoutWithOutConfirmation();
      }
    });
  }

  logoutWithOutConfirmation(): void {
    setTimeout(() => this.appService.logOut());
  }

  logoutWithConfirmation(question: LogoutQuestion = {}): void {
    const { title, subtitle, primaryButtonText, secondaryButtonText, secondaryButtonClass } = {
      ...defaultQuestion,
      ...question,
    };
    this.store.dispatch(
      new AlertQueue({
        id: 'logout-alert',
        headerNlsKey: title,
        subheader: subtitle,
        actions: [
          { textKey: primaryButtonText, action: 'logout-with-confirmation-cancel' },
          {
            textKey: secondaryButtonText,
            action: LogoutAlertAction.WITH_CONFIRMATION,
            cssClass: secondaryButtonClass,
          },
        ],
      }),
    );
  }
}
