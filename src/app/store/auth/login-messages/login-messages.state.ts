/*
 * Reads the messages file of an environment and answers from it which outage is on or planned,
 * which notices to show and whether the app is recent enough. A fetch stores the entries and their
 * translations, then dispatches an action that hands the texts to the translation service; a
 * change of language does the same without a new read. The selectors filter the stored entries by
 * data centre, time and severity. A failed read leaves the earlier messages in place and only sets
 * the flags.
 */
import { inject, Injectable } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { Action, Selector, State, Store, type StateContext } from '@ngxs/store';
import { catchError, EMPTY, Observable, switchMap, tap, throwError } from 'rxjs';
import { isAppVersionAtLeast } from '@app/base/helpers';
import { BuildConfig } from '@app/base/settings/build-config';
import { settings } from '@app/base/settings/settings';
import { BackendLoggingLogExceptionEntry } from '@app/server/logging/backend-logging.actions';
import { LoginMessagesSetTranslationsForLoginMessages } from '@app/server/actions/login-messages.actions';
import { CertificatePinningMode, NativeWebApiClient } from '@app/server/connection/native-web-api-client';
import { DowntimeHandler } from '@app/server/environment';
import { toStaticCultureCode } from '@app/server/language/cultures';
import { HttpApiService } from '@app/server/web-api/http-api.service';
import { lookupTimeout } from '@app/server/web-api/web-api-client';
import { WebApiService } from '@app/server/web-api/web-api.service';
import {
  LoginMessagesFetchLoginMessages,
  LoginMessagesRefreshLoginMessages,
  LoginMessagesResolveAndStoreDataCenter,
} from './login-messages.actions';
import {
  concerns,
  isCritical,
  isNotification,
  isValidAt,
  type LoginMessage,
  type LoginMessagesFile,
} from './login-message';

export interface LoginMessagesStateModel {
  messages: (LoginMessage | null)[];
  translations: LoginMessagesFile['translations'] | null;
  /**
   * Null if no file has been read or the file names no minimum; the app then counts as supported.
   */
  minTLMVersion: string | null;
  /** Of the current user, when it is known. */
  dataCenter: string | null;
  /** The environment whose file was asked for last. */
  environment: string | null;
  isLoading: boolean;
  /**
   * Set when the last read failed; the messages may then still be those of an earlier one.
   */
  failed: boolean;
}

type LoginMessagesContext = StateContext<LoginMessagesStateModel>;

/** Keeps the texts of the file apart from the app's own. */
const keySuffix = '_maintenance_message';
/**
 * The key 'title' becomes 'title_maintenance_message', while a missing or empty key stays as it
 * is. `textsIn` has to add the same suffix, or the messages would not find their texts.
 */
const suffixed = (key: string | undefined) => key && key + keySuffix;

/**
 * What the platform tells before the login: outages, notices and the oldest app that may still log in. The selectors
 * look at the clock when the state has changed, and not in between.
 */
@State<LoginMessagesStateModel>({
  name: 'loginMessages',
  defaults: {
    messages: [],
    translations: null,
    minTLMVersion: null,
    dataCenter: null,
    environment: null,
    isLoading: false,
    failed: false,
  },
})
@Injectable()
export class LoginMessagesState {
  private readonly store = inject(Store);
  private readonly httpApiService = inject(HttpApiService);
  private readonly webApi = inject(WebApiService);
  private readonly translateService = inject(TranslateService);

  @Selector()
  static getState(state: LoginMessagesStateModel): LoginMessagesStateModel {
    return state;
  }

  @Selector()
  static loginMessages(state: LoginMessagesStateModel): (LoginMessage | null)[] {
    return state.messages;
  }

  @Selector()
  static getEnvironment(state: LoginMessagesStateModel): string | null {
    return state.environment;
  }

  @Selector()
  static getTranslations(state: LoginMessagesStateModel): LoginMessagesStateModel['translations'] {
    return state.translations;
  }

  /**
   * Entries that are null are dropped here. As long as the data centre is null, only messages
   * without a `dc` pass. A message is valid from `validFrom` on, but no longer at `validTo`
   * itself.
   */
  @Selector()
  static getValidMessages({ messages, dataCenter }: LoginMessagesStateModel): LoginMessage[] {
    const now = new Date();
    return messages.filter(
      (message) => !!message && concerns(message, dataCenter) && isValidAt(message, now),
    ) as LoginMessage[];
  }

  /**
   * A message with the severity ERROR, or with none, is neither a notice nor an outage.
   */
  @Selector([LoginMessagesState.getValidMessages])
  static getNonCriticalLoginMessages(messages: LoginMessage[]): LoginMessage[] {
    return messages.filter(isNotification);
  }

  /** The outage that closes the login. */
  @Selector([LoginMessagesState.getValidMessages])
  static getCriticalMessage(messages: LoginMessage[]): LoginMessage | null {
    // The first match in the order of the file wins; SEVERE does not go before CRITICAL.
    return messages.find(isCritical) ?? null;
  }

  /** The next outage that is planned. */
  @Selector()
  static getUpcomingCriticalMessage({ messages, dataCenter }: LoginMessagesStateModel): LoginMessage | null {
    const now = new Date();
    // Both ends have to be set, so an outage with an open end is never announced in advance.
    const isPlanned = (message: LoginMessage | null): message is LoginMessage & { validFrom: Date } =>
      !!message?.validFrom &&
      !!message.validTo &&
      message.validFrom >= now &&
      concerns(message, dataCenter) &&
      isCritical(message);
    // `filter` returns a new array, so sorting it does not touch the state. Starts in three hours
    // and in one hour give the latter, and an empty list gives null.
    const [next = null] = messages.filter(isPlanned).sort((one, other) => +one.validFrom - +other.validFrom);
    return next;
  }

  @Selector()
  static isCurrentAppVersionSupported({ minTLMVersion }: LoginMessagesStateModel): boolean {
    return isAppVersionAtLeast(minTLMVersion);
  }

  constructor() {
    // A language that is chosen after the file has come needs its texts as well.
    this.translateService.onLangChange.subscribe(() => this.setLoginMessagesTranslations());
  }

  /** A file is read once; a failed read counts too, until a refresh asks for it again. */
  @Action(LoginMessagesFetchLoginMessages)
  fetchLoginMessages(
    context: LoginMessagesContext,
    { loginMessagesEnvironment, forceReload }: LoginMessagesFetchLoginMessages,
  ): Observable<unknown> | void {
    // A refresh before any fetch passes null and so ends up with the environment of the server.
    const environment = loginMessagesEnvironment ?? this.environmentOfServer();
    if (context.getState().environment === environment && !forceReload) {
      return;
    }
    // The environment is stored before the answer comes, so a second fetch during the read is
    // skipped as well.
    context.patchState({ isLoading: true, failed: false, environment });
    // The environment 'PROD' leads to '/calendar-prod/prod/messages.json' on the content host.
    const address = `${settings.contentHost}/calendar-prod/${environment.toLowerCase()}/messages.json`;
    // The order of the operators matters: an entry list that cannot be processed also counts as a
    // failed read, since `catchError` follows the `tap`. Handing over the texts comes after it, so
    // an error there does not set `failed`.
    return this.httpApiService.get<LoginMessagesFile>(address).pipe(
      tap(({ entries, translations = null, minTLMVersion = null }) =>
        context.patchState({
          minTLMVersion,
          messages: entries.map(withSuffixedKeys),
          translations,
          isLoading: false,
        }),
      ),
      catchError((error) => {
        context.patchState({ isLoading: false, failed: true });
        return throwError(() => error);
      }),
      switchMap(() => context.dispatch(new LoginMessagesSetTranslationsForLoginMessages())),
    );
  }

  @Action(LoginMessagesRefreshLoginMessages)
  refreshLoginMessages(context: LoginMessagesContext): Observable<unknown> {
    return context.dispatch(new LoginMessagesFetchLoginMessages(context.getState().environment, true));
  }

  @Action(LoginMessagesResolveAndStoreDataCenter)
  resolveAndStoreDataCenter(
    context: LoginMessagesContext,
    { dataCenter }: LoginMessagesResolveAndStoreDataCenter,
  ): Observable<unknown> | void {
    // A given data centre always wins. It is looked up from the server's address only if there is
    // one and the certificate pinning mode is VERIFIED; otherwise null is stored, and only
    // messages for all data centres apply.
    const { baseUrl } = this.webApi;
    const isVerified = NativeWebApiClient.certificatePinningMode === CertificatePinningMode.VERIFIED;
    if (dataCenter || !baseUrl || !isVerified) {
      context.patchState({ dataCenter: dataCenter ?? null });
      return;
    }
    // A failed lookup is logged and ends in `EMPTY`, so the action completes instead of failing.
    return dataCenterOf(baseUrl).pipe(
      tap((found) => context.patchState({ dataCenter: found })),
      catchError((error) => {
        context.dispatch(new BackendLoggingLogExceptionEntry(error));
        context.patchState({ dataCenter: null });
        return EMPTY;
      }),
    );
  }

  @Action(LoginMessagesSetTranslationsForLoginMessages)
  setLoginMessagesTranslations(): void {
    // Read from the store and not from an action's context, because the language subscription
    // calls this method directly.
    const translations = this.store.selectSnapshot(LoginMessagesState.getTranslations);
    const language = this.translateService.getCurrentLang();
    if (translations && language) {
      // The last argument merges the texts into those of the language; without it they would
      // replace the app's own.
      this.translateService.setTranslation(language, textsIn(toStaticCultureCode(language), translations), true);
    }
  }

  private environmentOfServer(): string {
    const { baseUrl } = this.webApi;
    return baseUrl ? DowntimeHandler.GetEnvironmentFromUrl(baseUrl) : BuildConfig.loginMessagesEnvironment;
  }
}

/**
 * An entry that is null stays in the list, and the selectors leave it out.
 */
function withSuffixedKeys(message: LoginMessage | null): LoginMessage | null {
  return (
    message && {
      ...message,
      header: suffixed(message.header),
      title: suffixed(message.title),
      text: suffixed(message.text),
    }
  );
}

/** Not every message is written in all languages, but in English each of them is. */
function textsIn(culture: string, translations: Record<string, Record<string, string>>): Record<string, string> {
  // If a key has only the English text 'Closed', German gets 'Closed' too. An empty text counts as
  // missing, and a key without usable texts shows its own suffixed name.
  return Object.fromEntries(
    Object.entries(translations).map(([key, texts]) => [
      key + keySuffix,
      texts?.[culture] || texts?.[toStaticCultureCode('en')] || key + keySuffix,
    ]),
  );
}

/**
 * The search starts on subscription, and unsubscribing cancels it. RxJS also runs this teardown
 * after completion or an error, so `cancel` is called on a finished search as well.
 */
function dataCenterOf(address: string): Observable<string> {
  return new Observable((subscriber) => {
    const search = DowntimeHandler.GetDataCenterFromUrl(
      address,
      new NativeWebApiClient(undefined, false, lookupTimeout),
    )
      .then((dataCenter) => {
        subscriber.next(dataCenter);
        subscriber.complete();
      })
      .catch((error) => subscriber.error(error));
    return () => search.cancel();
  });
}
