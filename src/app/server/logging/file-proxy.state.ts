/*
 * Builds a log record from the error, the app, the device and the stored accounts, and posts it
 * with its level in the address. It is the way for logs before the login and the fallback when the
 * services refuse one. A failed post ends silently, and the number of posts is limited.
 */
import { inject, Injectable } from '@angular/core';
import { Platform } from '@ionic/angular/platform';
import { Action, State, Store } from '@ngxs/store';
import { catchError, defer, EMPTY } from 'rxjs';
import { AppVersion } from '@app/base/settings/build-config';
import { settings } from '@app/base/settings/settings';
import { ACCOUNTS_STATE, AUTH_STATE, type StoredAccount } from '../actions/auth.actions';
import { FileProxyLogExceptionEntryToFileProxy, LogSeverity } from './backend-logging.actions';
import { toJsonText } from '../web-api/json-text';
import { HttpApiService } from '../web-api/http-api.service';
import { logsPerRun } from './logs-per-run';

/**
 * Incomplete by itself: log appends the level.
 */
const submitAddress = `${settings.loggerHost}/static-cdn/services/logger/submit?level=`;

const biometricPromptDismissed = -108;
/**
 * Covers two wordings of a missing key; 'Key [user-accounts] not found' matches the second.
 */
const keyNotFound = /SecureStorage\.get\(\).*could not be found|Key \[.+\] not found/;

/** Posts logs to an address outside the services, which takes them without a session. */
@State<object>({ name: 'fileProxy', defaults: {} })
@Injectable()
export class FileProxyState {
  private readonly store = inject(Store);
  private readonly httpApiService = inject(HttpApiService);
  private readonly platform = inject(Platform);
  /**
   * Goes up only, so the limit holds for the lifetime of this instance.
   */
  private posts = 0;

  /**
   * The body is built inside defer, so that an exception thrown while writing it as JSON also ends
   * in catchError.
   */
  @Action(FileProxyLogExceptionEntryToFileProxy)
  log(_context: unknown, { payload, severity, information }: FileProxyLogExceptionEntryToFileProxy) {
    if (!payload || this.posts >= logsPerRun) {
      return undefined;
    }
    // Counted before the post, so failed attempts use up the limit too.
    this.posts++;
    // An expected failure goes out as INFO even if it was reported as ERROR; others keep their
    // severity, or get ERROR if they have none.
    const address = submitAddress + (isExpected(payload) ? LogSeverity.INFO : (severity ?? LogSeverity.ERROR));
    // What can't be logged is lost: reporting that failure would come back here.
    return defer(() => this.httpApiService.post(address, toJsonText(this.bodyOf(payload, information)))).pipe(
      catchError(() => EMPTY),
    );
  }

  /**
   * Works without a session too: userId is then undefined and the environment 'PROD'. Message and
   * stack of an Error are copied by hand, because JSON leaves out these non-enumerable properties.
   */
  private bodyOf(payload: unknown, information: unknown): object {
    const auth = this.store.selectSnapshot(AUTH_STATE);
    return {
      channel: 'TLM',
      userId: auth?.userId,
      environment: auth?.environment ?? 'PROD',
      appVersion: AppVersion.version,
      buildVersion: AppVersion.build,
      platform: this.platform.platforms(),
      localDate: new Date().toISOString(),
      exception: payload instanceof Error ? { message: payload.message, stack: payload.stack } : payload,
      lastUsedUser: lastUsedAccount(this.store.selectSnapshot(ACCOUNTS_STATE)?.accounts)?.userId,
      information,
    };
  }
}

/** Failures that belong to ordinary use, whatever severity they were reported with. */
function isExpected(payload: unknown): boolean {
  // Destructuring would throw on null or undefined; log has turned those away before.
  const { code, message } = payload as { code?: unknown; message?: unknown };
  return code === biometricPromptDismissed || keyNotFound.test(String(message ?? ''));
}

/**
 * An account without a date counts as time 0 and comes last; no accounts give undefined. The list
 * is copied because sort works in place and the original belongs to the store.
 */
function lastUsedAccount(accounts: StoredAccount[] = []): StoredAccount | undefined {
  const time = (account: StoredAccount) => account.lastUsed?.getTime() ?? 0;
  return [...accounts].sort((one, other) => time(other) - time(one))[0];
}
