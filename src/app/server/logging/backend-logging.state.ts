/*
 * Decides for each log action which further actions follow: a post to the services, a post to the
 * open address, a report, or nothing. The choice depends on whether somebody is logged in at that
 * moment and on the kind of error. The posting itself is done by the two child states.
 */
import { inject, Injectable } from '@angular/core';
import { Action, State, Store, type StateContext } from '@ngxs/store';
import { isLoggedIn } from '../actions/auth.actions';
import {
  BackendLoggingLogExceptionEntry,
  BackendLoggingLogNativeExceptionEntry,
  FileProxyLogExceptionEntryToFileProxy,
  LoggerExceptionLogExceptionEntryToLoggerException,
  LogSeverity,
} from './backend-logging.actions';
import { ReportAction, ReportPrepareAppExceptionEntry, ReportPrepareAppNativeEntry } from '../report/report.actions';
import { FileProxyState } from './file-proxy.state';
import { LoggerExceptionState } from './logger-exception.state';

/** Sends each log where it can go: to the services of a session, else to the address that takes logs of anybody. */
@State<object>({ name: 'backendLogging', defaults: {}, children: [LoggerExceptionState, FileProxyState] })
@Injectable()
export class BackendLoggingState {
  private readonly store = inject(Store);

  @Action(BackendLoggingLogExceptionEntry)
  logException(
    { dispatch }: StateContext<object>,
    { payload, severity, information }: BackendLoggingLogExceptionEntry,
  ) {
    const loggedIn = this.store.selectSnapshot(isLoggedIn);
    const toFileProxy = new FileProxyLogExceptionEntryToFileProxy(payload, severity, information);
    // A failed server call is not reported from here. During a session it is dropped altogether;
    // before the login it is still posted to the open address.
    if (isServerError(payload)) {
      return loggedIn ? undefined : dispatch(toFileProxy);
    }
    // Severity and information travel only with the action for the file proxy; the one for the
    // services carries the payload alone.
    return dispatch([
      new ReportPrepareAppExceptionEntry(payload),
      loggedIn ? new LoggerExceptionLogExceptionEntryToLoggerException(payload) : toFileProxy,
    ]);
  }

  @Action(BackendLoggingLogNativeExceptionEntry)
  logNativeFailure({ dispatch }: StateContext<object>, { loggingConfig }: BackendLoggingLogNativeExceptionEntry) {
    const { error, severity = LogSeverity.ERROR, enableFileLogging = true } = loggingConfig;
    if (enableFileLogging) {
      // This dispatch is not returned, so the caller's result follows the report and not the post.
      dispatch(
        this.store.selectSnapshot(isLoggedIn)
          ? new LoggerExceptionLogExceptionEntryToLoggerException(error)
          : new FileProxyLogExceptionEntryToFileProxy(error, severity),
      );
    }
    // Everything but INFO is reported as ERROR, WARNING and DEBUG included.
    const action = severity === LogSeverity.INFO ? ReportAction.INFO : ReportAction.ERROR;
    return dispatch(new ReportPrepareAppNativeEntry(error, action));
  }
}

/** The request service has reported the failure of a server call already. */
function isServerError(value: unknown): boolean {
  // The checks before it are needed because the in operator throws on null and on primitive
  // values.
  return typeof value === 'object' && value !== null && 'StatusCode' in value;
}
