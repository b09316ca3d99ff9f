/*
 * Posts an error with details of the participant, page and device through the web API. If the post
 * fails, the same payload is passed on to the file proxy, so a log is not lost with the services.
 * Its limit is counted apart from the one of the file proxy.
 */
import { inject, Injectable } from '@angular/core';
import { Platform } from '@ionic/angular/platform';
import { Action, State, Store, type StateContext } from '@ngxs/store';
import { catchError } from 'rxjs';
import { ToBase64 } from '@app/base/text';
import { AUTH_STATE } from '../actions/auth.actions';
import {
  FileProxyLogExceptionEntryToFileProxy,
  LoggerExceptionLogExceptionEntryToLoggerException,
} from './backend-logging.actions';
import { handleRequestErrors } from '../errors/handle-request-errors';
import { toJsonText } from '../web-api/json-text';
import { WebApiService } from '../web-api/web-api.service';
import { logsPerRun } from './logs-per-run';

/** Posts logs of a logged-in participant to the services. */
@State<object>({ name: 'loggerException', defaults: {} })
@Injectable()
export class LoggerExceptionState {
  private readonly store = inject(Store);
  private readonly webApi = inject(WebApiService);
  private readonly platform = inject(Platform);
  private posts = 0;

  @Action(LoggerExceptionLogExceptionEntryToLoggerException)
  log(context: StateContext<object>, { payload }: LoggerExceptionLogExceptionEntryToLoggerException) {
    // Beyond the limit nothing is passed on to the file proxy either.
    if (!payload || this.posts >= logsPerRun) {
      return undefined;
    }
    this.posts++;
    // catchError stands last so that it takes whatever error handleRequestErrors lets through. The
    // fallback carries no severity, so the file proxy chooses the level.
    return this.webApi.post('logger', 'exception', this.bodyOf(payload)).pipe(
      handleRequestErrors(context, { displayAlert: false, ignoreAllExceptions: true }),
      catchError(() => context.dispatch(new FileProxyLogExceptionEntryToFileProxy(payload))),
    );
  }

  /**
   * Message and stack are sent in Base64. A value that is not an Error has no stack, and its
   * message is its JSON text: the string a text arrives with its quotes, as "a text".
   */
  private bodyOf(payload: unknown): object {
    const error = payload instanceof Error ? payload : undefined;
    const now = new Date();
    return {
      userId: this.store.selectSnapshot(AUTH_STATE)?.userId,
      message: ToBase64(error ? error.message : textOf(payload)),
      source: location.href,
      channel: 'TLM',
      localDate: now.toISOString(),
      localDateString: now.toString(),
      stack: error ? ToBase64(error.stack ?? '') : null,
      userAgent: navigator.userAgent,
      platform: this.platform.platforms().join(','),
    };
  }
}

/** A thrown value can be anything, also a record that refers to itself. */
function textOf(payload: unknown): string {
  // A circular record makes the JSON conversion throw and is then sent as String gives it, for a
  // plain object '[object Object]'.
  try {
    return toJsonText(payload) ?? String(payload);
  } catch {
    return String(payload);
  }
}
