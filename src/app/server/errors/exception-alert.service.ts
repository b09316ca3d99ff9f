import { inject, Injectable } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { Store } from '@ngxs/store';
import { MessageSeverity } from '@app/base/enums';
import { FeatureFlags } from '@app/base/settings/build-config';
import { Equals } from '@app/base/types';
import { ALERT_STATE, AlertQueue, type AlertAction, type AlertConfig } from '../actions/alert.actions';
import { ApplicationEndSession, ReloadSource } from '../session/application.actions';
import { isLoggedIn } from '../actions/auth.actions';
import { FileProxyLogExceptionEntryToFileProxy } from '../logging/backend-logging.actions';
import { LoadingStopLoader } from '../actions/loading.actions';
import { HttpStatusCode } from '../web-api/http-status-code';
import type { ServerError } from '../web-api/server-exception';
import {
  isPreconditionError,
  NpiRequiredAlert,
  PRE_TRADE_REQUEST_ACTION,
  PreconditionErrorType,
  type PreconditionError,
} from './precondition-error';
import { leavesOutcomeOpen } from './unknown-outcome';

const connectionFailures = [
  HttpStatusCode.INVALID_SSL_CERTIFICATE,
  HttpStatusCode.SSL_HANDSHAKE_FAILED,
  HttpStatusCode.UNSUPPORTED_MEDIA_TYPE,
];

/** Tells the participant of a global failure: by an alert, or by ending a session that can't go on. */
@Injectable({ providedIn: 'root' })
export class ExceptionAlertService {
  private readonly store = inject(Store);
  private readonly navController = inject(NavController);

  handleServerExceptions(exception: ServerError): void {
    if (connectionFailures.includes(exception.StatusCode) || exception.IsBadFormat) {
      if (!this.store.selectSnapshot(isLoggedIn)) {
        this.store.dispatch(new LoadingStopLoader());
        this.navController.navigateRoot('/technical-downtime', { animated: true, animationDirection: 'forward' });
        return;
      }
      this.store.dispatch([
        new FileProxyLogExceptionEntryToFileProxy(exception),
        new ApplicationEndSession(ReloadSource.GENERAL_ERROR),
      ]);
    }
    const body: unknown = exception.InnerException;
    const alert = isPreconditionError(body) ? preconditionAlert(body) : undefined;
    if (alert) {
      this.queue(alert);
    } else if (exception.Message) {
      const subheader = leavesOutcomeOpen(exception) ? exception.reason : undefined;
      this.queue({ ...serverExceptionAlert(exception.Message), subheader });
    }
  }

  handleAppExceptions(message: string): void {
    this.queue(serverExceptionAlert(message));
  }

  /** Calls that fail together for one reason, as they do without a connection, are told of once. */
  private queue(alert: AlertConfig): void {
    const unanswered = this.store.selectSnapshot(ALERT_STATE)?.queuedAlerts ?? [];
    if (!unanswered.some((earlier) => Equals(earlier, alert))) {
      this.store.dispatch(new AlertQueue(alert));
    }
  }
}

function serverExceptionAlert(message?: string, headerNlsKey?: string, actions?: AlertAction[]): AlertConfig {
  return {
    id: 'server-exception',
    headerNlsKey: headerNlsKey || 'global.error.GenericAlertHeader',
    message,
    actions: actions ?? [{ textKey: 'global.button.Ok', action: null }],
    alertLevel: MessageSeverity.SEVERE,
  };
}

function preconditionAlert(body: PreconditionError): AlertConfig | undefined {
  const close: AlertAction = { textKey: 'global.button.Close', action: null };
  switch (body.type) {
    case PreconditionErrorType.MIFID_NPI:
      return FeatureFlags.NPI ? NpiRequiredAlert : undefined;
    case PreconditionErrorType.PRE_TRADE_REQUEST_APPROVAL: {
      const request = { textKey: 'orderEntry.button.PreTradeRequest', action: PRE_TRADE_REQUEST_ACTION };
      return serverExceptionAlert(body.message, body.title, [request, close]);
    }
    case PreconditionErrorType.PRE_TRADE_AWAITING_APPROVAL:
    case PreconditionErrorType.PRE_TRADE_FUTURE_START_DATE:
      return serverExceptionAlert(body.message, body.title, [close]);
    default:
      return undefined;
  }
}
