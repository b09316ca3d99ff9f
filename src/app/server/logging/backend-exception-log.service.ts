/*
 * Turns an error and a severity into one action for the store and does not wait for its outcome.
 */
import { inject, Injectable } from '@angular/core';
import { Store } from '@ngxs/store';
import { BackendLoggingLogNativeExceptionEntry, LogSeverity } from './backend-logging.actions';

/** Reports failures and notable events of the phone's plugins. */
@Injectable({ providedIn: 'root' })
export class BackendExceptionLogService {
  private readonly store = inject(Store);

  /**
   * With enableFileLogging false nothing is posted to a log address, but logNativeFailure still
   * dispatches the report.
   */
  logNativeExceptionEntry(error: unknown, enableFileLogging = true): void {
    this.log(error, LogSeverity.ERROR, enableFileLogging);
  }

  logNativeInformationEntry(error: unknown, enableFileLogging = true): void {
    this.log(error, LogSeverity.INFO, enableFileLogging);
  }

  private log(error: unknown, severity: LogSeverity, enableFileLogging: boolean): void {
    this.store.dispatch(new BackendLoggingLogNativeExceptionEntry({ error, severity, enableFileLogging }));
  }
}
