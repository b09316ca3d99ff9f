import { Observable, type MonoTypeOperatorFunction } from 'rxjs';
import { ErrorCode, MessageSeverity } from '@app/base/enums';
import { ExceptionMessages, type GroupedMessages } from '@app/base/messages';
import { GetType } from '@app/base/types';
import { ApplicationEndSession, ReloadSource } from '../session/application.actions';
import { AuthDoLogout } from '../actions/auth.actions';
import { ExceptionServerException } from './exception.actions';
import { TwoFaProcessTwoFaChallenge } from '../actions/two-fa.actions';
import { HttpStatusCode } from '../web-api/http-status-code';
import type { ServerError } from '../web-api/server-exception';
import { rememberBeginning } from './follow-ups';
import { rememberPage } from './page-on-screen';
import { getObjections, isBareRefusal, toRefusal } from './refusal-by-answer';
import { sendMessages } from './send-messages';
import { challengeAbandoned, requestOvertaken } from './silent-failures';
import { leavesOutcomeOpen } from './unknown-outcome';
import type { WaitingCaller } from './waiting-caller';

/**
 * What the participant asked for did not happen, and the page that asked for it says so. Each time is a message of its own,
 * as one that has been told is not told again.
 */
const notAuthorized = (): GroupedMessages =>
  ExceptionMessages.GroupMessages([
    { type: MessageSeverity.ERROR, text: 'twoStepVerification.error.NotAuthorized', field: null, fieldPath: null },
  ]);

export interface RequestErrorOptions {
  /** Pass the error on to the caller; on unless switched off. */
  rethrow?: boolean;
  /** Any failure logs the participant out. */
  doLogoutIfFails?: boolean;
  /** Raise an alert for failures that no other rule takes; on unless switched off. */
  displayAlert?: boolean;
  /** No logout, no messages, no alert. */
  ignoreAllExceptions?: boolean;
  /** Made by `latestRequest`. Once it says no, the call ends without success, and nobody hears what came of it. */
  isCurrent?: () => boolean;
}

/** A state context or the store. */
export interface Dispatcher {
  // eslint-disable-next-line @typescript-eslint/no-explicit-any -- as the store takes them
  dispatch(actions: any): Observable<unknown>;
}

/**
 * Passes a server call's one answer on and decides what a failure does: ask for the second factor, log out, show the
 * server's messages on the page, raise an alert or stay silent. The caller is always answered or ended. An answer that
 * holds nothing but errors is a refusal, whatever was asked for.
 */
export function handleRequestErrors<T>(
  store: Dispatcher,
  options: RequestErrorOptions = {},
): MonoTypeOperatorFunction<T> {
  const { rethrow = true, isCurrent = () => true } = options;
  return (call) =>
    new Observable<T>((caller) => {
      const isPageThere = rememberPage();
      const { isFollowUp, goOn } = rememberBeginning();
      // A completion reads as success, so only callers that don't want to hear of failures are ended by one.
      const fail = (error: unknown) => goOn(() => (rethrow ? caller.error(error) : caller.complete()));
      const deliver = (answer: T) => {
        if (isCurrent()) {
          goOn(() => {
            caller.next(answer);
            caller.complete();
          });
        } else {
          fail(requestOvertaken);
        }
      };
      const receive = (answer: T) =>
        isBareRefusal(answer) ? refuse(toRefusal(getObjections(answer)) as ServerError) : deliver(answer);
      const refuse = (error: ServerError) => {
        if (!isCurrent()) {
          fail(requestOvertaken);
          return;
        }
        const challenge = isChallenge(error);
        if (challenge) {
          askForSecondFactor(store, error, {
            get closed() {
              return caller.closed;
            },
            // A verification may be answered with nothing, where the call itself would bring a record.
            answer: (answer) => receive((answer ?? {}) as T),
            abandon: (failure = challengeAbandoned) => {
              if (failure === challengeAbandoned && !caller.closed && !options.ignoreAllExceptions && isCurrent()) {
                sendMessages(store, notAuthorized(), isPageThere());
              }
              fail(failure);
            },
          });
        }
        if (!options.ignoreAllExceptions && !(isFollowUp && !error?.EndsSession)) {
          react(store, error, challenge, options, isPageThere());
        }
        if (!challenge) {
          fail(error);
        }
      };
      return call.subscribe({ next: receive, complete: () => caller.complete(), error: refuse });
    });
}

function isChallenge(error?: ServerError): boolean {
  const body = error?.InnerException;
  return !!body && GetType(body) === 'TwoFaRequiredError' && body.errorCode !== ErrorCode.ACTIVITY_BLOCKED;
}

/** When the challenge can't be started, nobody is left who would answer the caller. */
function askForSecondFactor(store: Dispatcher, error: ServerError, subscriber: WaitingCaller): void {
  let started = false;
  store.dispatch(new TwoFaProcessTwoFaChallenge({ data: error.InnerException, subscriber })).subscribe({
    next: () => (started = true),
    error: (failure) => subscriber.abandon(failure),
    complete: () => {
      if (!started) {
        subscriber.abandon();
      }
    },
  });
}

function react(
  store: Dispatcher,
  error: ServerError,
  challenge: boolean,
  options: RequestErrorOptions,
  isPageThere: boolean,
): void {
  const { doLogoutIfFails = false, displayAlert = true } = options;
  const isFormatFailure = error?.StatusCode === HttpStatusCode.UNSUPPORTED_MEDIA_TYPE || error?.IsBadFormat;
  const isAlwaysTold = isFormatFailure || leavesOutcomeOpen(error);
  if (error?.EndsSession && !challenge) {
    store.dispatch(new ApplicationEndSession());
  } else if (doLogoutIfFails) {
    store.dispatch(new AuthDoLogout(ReloadSource.LOGIN_ERROR));
  } else if (error?.InnerException?.errorCode === ErrorCode.INVALID_REQUEST) {
    const messages = ExceptionMessages.ExtractMessages(error.InnerException as object);
    // Nobody misses what a page would only have shown of itself.
    if ((messages.field.length || messages.nonField.length) && (isPageThere || displayAlert)) {
      sendMessages(store, messages, isPageThere);
    }
  } else if ((displayAlert || isAlwaysTold) && !challenge) {
    store.dispatch(new ExceptionServerException([error]));
  }
}
