/*
 * Opens the authenticator app by link and polls the server for what the participant decided there.
 * The class keeps no data of its own: its steps are chained by dispatched actions and pass their
 * results on through the state, so each step reads the state only after the one before it has
 * finished. Polling finds its session in the registration answer or in the challenge, depending on
 * the source. It repeats until an outcome, an error or another caller has it stopped, which
 * reaches the running poll through a shared subject.
 */
import { inject, Injectable } from '@angular/core';
import { Capacitor } from '@capacitor/core';
import { Store, type StateContext } from '@ngxs/store';
import {
  catchError,
  concatMap,
  defer,
  of,
  repeat,
  retry,
  Subject,
  switchMap,
  takeUntil,
  tap,
  throwError,
  timer,
  type Observable,
} from 'rxjs';
import { MessageSeverity } from '@app/base/enums';
import { settings } from '@app/base/settings/settings';
import { AlertQueue, type AlertConfig } from '@app/server/actions/alert.actions';
import { getAccountForUser, type DispatchTarget } from '@app/server/actions/auth.actions';
import { TwoFaChannel, TwoFaSource } from '@app/server/actions/two-fa.actions';
import { AuthAppStatus, UnpackStatus, type AuthAppStatusAnswer } from '@app/server/auth-app/auth-app-status';
import { handleRequestErrors } from '@app/server/errors/handle-request-errors';
import { latestRequest } from '@app/server/errors/latest-request';
import type { ServerError } from '@app/server/web-api/server-exception';
import { WebApiService } from '@app/server/web-api/web-api.service';
import { NativeAppService } from '@app/device/native-app/native-app.service';
import { AccountsSetTalvorAccessDispatchTargetForUser } from '../auth/accounts/accounts.actions';
import {
  TwoFaCheckAccessAppPresence,
  TwoFaLaunchAccessApp,
  TwoFaPollRequestStatus,
  TwoFaRequestCode,
  TwoFaRequestRegistrationToken,
  TwoFaSaveSettings,
  TwoFaSetAccessAppCurrentDispatchTarget,
  TwoFaStopPollingForStatus,
  TwoFaVerifyTwoFaCode,
} from './two-fa.actions';
import { AuthState } from '../auth/auth.state';
import { buildAccessAppDeepLink, selectDispatchTarget } from './access-app-links';
import { TwoFaSelectors } from './two-fa.selectors';
import type { RegistrationTokenResponse, TwoFaStateModel } from './two-fa.types';

type TwoFaContext = StateContext<TwoFaStateModel>;
type Source = TwoFaSource | null | undefined;

/**
 * Milliseconds from one answer to the next question, and also before a failed question is
 * repeated.
 */
const pollInterval = 1000;
/**
 * Counted for each poll separately: one question may be sent four times before the polling gives
 * up.
 */
const pollRetries = 3;
/** So many polls without a decision mean that the participant may need help. */
const pollsBeforeWarning = 60;

/** Has the participant confirm in the authenticator app on this phone, or binds the phone to it. */
@Injectable({ providedIn: 'root' })
export class AuthenticatorApp {
  private readonly store = inject(Store);
  private readonly nativeAppService = inject(NativeAppService);
  private readonly webApi = inject(WebApiService);
  /**
   * Shared by all polls, so one signal ends whichever is running. It is not replayed to a poll
   * that starts later.
   */
  private readonly stopped$ = new Subject<void>();

  async checkPresence(context: TwoFaContext): Promise<void> {
    // A failing check counts as not installed.
    const isAccessAppInstalled = await this.nativeAppService.canOpenAccessApp().catch(() => false);
    context.patchState({ isAccessAppInstalled });
  }

  async install(context: TwoFaContext): Promise<void> {
    const { ios, android } = settings.storePages.authenticator;
    // False both when the store was not opened and when the attempt failed, so either way the
    // participant gets the alert.
    if (!(await this.open(isIos() ? ios : android))) {
      context.dispatch(new AlertQueue(alerts.storeNotOpened));
    }
  }

  async launch(context: TwoFaContext, source: Source, deeplinkToken?: string | null): Promise<void> {
    const link = buildAccessAppDeepLink(deeplinkToken, source, isIos());
    // Relies on checkPresence having run before. Without a usable link or the app, the status
    // stays as it was.
    if (link && context.getState().isAccessAppInstalled) {
      const isOpened = await this.open(link);
      context.patchState({ authenticationStatus: isOpened ? AuthAppStatus.DISPATCHED : null });
    }
  }

  /** The next challenge goes to the same phone without asking. */
  chooseDevice(context: TwoFaContext, wanted?: DispatchTarget | null): Observable<unknown> {
    const account = this.store.selectSnapshot(getAccountForUser);
    const target = selectDispatchTarget(account, context.getState().accessApp?.dispatchTargets, wanted);
    // Null when the choice is open, for instance with two phones of which none is wanted or
    // remembered. In that case processChallenge does not launch the app.
    context.patchState({ currentAccessAppDispatchTarget: target ?? null });
    return target
      ? context.dispatch(new AccountsSetTalvorAccessDispatchTargetForUser(account?.userId, target))
      : of(undefined);
  }

  /**
   * The order matters: launching needs to know that the app is installed, which phone is meant,
   * and the link in accessApp. The code is requested even if no phone could be chosen.
   */
  processChallenge(context: TwoFaContext, wanted?: DispatchTarget | null): Observable<unknown> {
    const request = { channel: TwoFaChannel.ACCESS_APP, isFromSecurityCode: true, source: TwoFaSource.CHALLENGE };
    return context.dispatch(new TwoFaCheckAccessAppPresence()).pipe(
      concatMap(() => context.dispatch(new TwoFaSetAccessAppCurrentDispatchTarget(wanted))),
      concatMap(() => context.dispatch(new TwoFaRequestCode(request))),
      concatMap(() => {
        // Read only here, because the steps before may have changed both values.
        const { currentAccessAppDispatchTarget, accessApp } = context.getState();
        return currentAccessAppDispatchTarget
          ? context.dispatch(new TwoFaLaunchAccessApp(TwoFaSource.CHALLENGE, accessApp?.deepLink))
          : of(undefined);
      }),
    );
  }

  requestRegistrationToken(context: TwoFaContext): Observable<unknown> {
    const isCurrent = latestRequest(this, 'registration');
    // Ends a poll for an earlier session before a new token is requested.
    return context.dispatch(new TwoFaStopPollingForStatus()).pipe(
      switchMap(() => {
        const username = this.store.selectSnapshot(AuthState.getUserIDWithoutPrefix);
        // Without a user name no request is sent, but the stream still emits, so steps chained to
        // it go on.
        if (!username) {
          return of(undefined);
        }
        // The context is itself a JSON text inside the request, so a user name of abc is sent as
        // the string {"username":"abc"}.
        const getUafRequest = { context: JSON.stringify({ username }), op: 'Reg' };
        return this.webApi
          .post<RegistrationTokenResponse>('../../nevisfido/token/dispatch', 'registration', {
            dispatcher: 'link',
            getUafRequest,
          })
          .pipe(
            handleRequestErrors(context, { isCurrent }),
            tap((registrationTokenResponse) => context.patchState({ registrationTokenResponse })),
          );
      }),
    );
  }

  processRegistration(context: TwoFaContext, source: Source): Observable<unknown> {
    // Set first, since poll does nothing for any other channel.
    context.patchState({ channel: TwoFaChannel.ACCESS_APP, phoneNumber: null });
    return context.dispatch(new TwoFaCheckAccessAppPresence()).pipe(
      concatMap(() => {
        // Stops at an alert before a token is requested that no app could take.
        if (!context.getState().isAccessAppInstalled) {
          return context.dispatch(new AlertQueue(alerts.notInstalled));
        }
        return context.dispatch(new TwoFaRequestRegistrationToken()).pipe(
          concatMap(() => {
            // Taken from the state once the request is over. If there is none, the app is not
            // launched.
            const token = this.store.selectSnapshot(TwoFaSelectors.getRegistrationToken);
            return token ? context.dispatch(new TwoFaLaunchAccessApp(source, token)) : of(undefined);
          }),
        );
      }),
    );
  }

  /**
   * Moves the app from the pending channels to the active ones. Outside onboarding, or when no
   * settings are being edited, there is nothing to move.
   */
  completeRegistration(context: TwoFaContext, source: Source): void {
    const { editContext } = context.getState();
    if (source !== TwoFaSource.ONBOARDING || !editContext) {
      return;
    }
    // Picks the app's entry out by its key and keeps the rest, which leaves the object in the
    // state unaltered.
    const { [TwoFaChannel.ACCESS_APP]: _, ...pendingSetupChannels } = editContext.pendingSetupChannels ?? {};
    const activeChannels = [...(editContext.activeChannels ?? []), TwoFaChannel.ACCESS_APP];
    context.patchState({
      editContext: { ...editContext, activeChannels, pendingSetupChannels },
      isAccessAppActivatedInSession: true,
    });
  }

  /**
   * Waits for the stop to finish before polling anew; a stop signal that came later would end the
   * new poll too.
   */
  restartPolling(context: TwoFaContext, source: Source): Observable<unknown> {
    return context
      .dispatch(new TwoFaStopPollingForStatus())
      .pipe(switchMap(() => context.dispatch(new TwoFaPollRequestStatus(source))));
  }

  stopPolling(context: TwoFaContext): void {
    // The count starts again at 0, so the next poll has its full time before the warning.
    context.patchState({ pollCount: 0, authenticationStatus: null });
    this.stopped$.next();
  }

  /** Asks every second until the participant has decided or something else stops it. */
  poll(context: TwoFaContext, source: Source): Observable<unknown> {
    // Read once at the start, so the whole poll stays with one session even if the state changes
    // meanwhile.
    const { channel, registrationTokenResponse, accessApp } = context.getState();
    const session = { [TwoFaSource.ONBOARDING]: registrationTokenResponse, [TwoFaSource.CHALLENGE]: accessApp };
    const sessionId = source && source !== TwoFaSource.AUTH ? session[source]?.sessionId : undefined;
    // Another channel or a missing session leaves nothing to ask about. That includes the source
    // AUTH, for which no session is looked up.
    if (channel !== TwoFaChannel.ACCESS_APP || !sessionId) {
      return of(undefined);
    }
    // Deferred so that each retry and each repeat sends a new request. The retry stands before the
    // answer is handled, so it repeats only the question, and only after network errors; other
    // errors stop the polling at once. The stop signal comes last in the chain, so it also cuts
    // short the waits between questions.
    return defer(() => this.webApi.post<AuthAppStatusAnswer>('../../nevisfido', 'status', { sessionId })).pipe(
      retry({
        count: pollRetries,
        delay: (error: ServerError) => (error.IsNetwork ? timer(pollInterval) : throwError(() => error)),
      }),
      switchMap((answer) => this.follow(context, answer ?? {}, source)),
      repeat({ delay: pollInterval }),
      catchError(() => context.dispatch(new TwoFaStopPollingForStatus())),
      takeUntil(this.stopped$),
    );
  }

  private follow(context: TwoFaContext, pollResponse: AuthAppStatusAnswer, source: Source): Observable<unknown> {
    // Counted before the status is unpacked, because the warning depends on it: the 60th answer
    // already counts as 60.
    context.patchState({ pollResponse, pollCount: context.getState().pollCount + 1 });
    const status = unpackStatus(context, pollResponse);
    const stop = new TwoFaStopPollingForStatus();
    switch (status) {
      case AuthAppStatus.SUCCEEDED: {
        const isChallenge = source === TwoFaSource.CHALLENGE;
        // Verifies the code for a challenge and saves the settings otherwise. The stop is
        // dispatched in the same call, so polling does not wait for the verification or the saving
        // to finish.
        return context.dispatch([isChallenge ? new TwoFaVerifyTwoFaCode({ source }) : new TwoFaSaveSettings(), stop]);
      }
      case AuthAppStatus.NOT_FOUND:
      case AuthAppStatus.UNKNOWN:
        return context.dispatch([new AlertQueue(statusAlerts[status]), stop]);
      case AuthAppStatus.CANCELED:
      case AuthAppStatus.EXPIRED:
      case AuthAppStatus.FAILED:
        // These outcomes end the polling without an alert from here.
        return context.dispatch(stop);
      // Still undecided, the approaching timeout included. Completing lets repeat ask again after
      // the interval.
      default:
        return of(undefined);
    }
  }

  /**
   * Turns a rejection into false, so callers need to handle only one kind of failure.
   */
  private async open(address: string): Promise<boolean> {
    return this.nativeAppService.openUrl(address).then(
      ({ completed }) => completed,
      () => false,
    );
  }
}

function isIos(): boolean {
  return Capacitor.getPlatform() === 'ios';
}

/**
 * Stores the status as well as returning it. An answer of DISPATCHED stays so up to a count of 59
 * and becomes DISPATCHED_TIMEOUT_APPROACHING from 60 on; other statuses are never replaced,
 * however long it takes.
 */
function unpackStatus(context: TwoFaContext, answer: AuthAppStatusAnswer): AuthAppStatus {
  const { status, tokenInformation, clientErrorCode, uafStatusCode } = answer;
  const told = UnpackStatus(status, tokenInformation?.tokenResult, clientErrorCode, uafStatusCode);
  const isLate = told === AuthAppStatus.DISPATCHED && context.getState().pollCount >= pollsBeforeWarning;
  const authenticationStatus = isLate ? AuthAppStatus.DISPATCHED_TIMEOUT_APPROACHING : told;
  context.patchState({ authenticationStatus });
  return authenticationStatus;
}

/**
 * Has a single button, to which no action is tied.
 */
function errorAlert(id: string, headerNlsKey: string, subheader?: string): AlertConfig {
  const actions = [{ textKey: 'global.button.Ok', action: null }];
  return { id, headerNlsKey, subheader, actions, alertLevel: MessageSeverity.ERROR };
}

/**
 * Keyed by the very statuses for which follow looks up an alert; a further status handled there
 * needs its entry here.
 */
const statusAlerts = {
  [AuthAppStatus.NOT_FOUND]: errorAlert(
    'not-found-poll-status-alert',
    'twoStepVerification.title.BindingNotFound',
    'twoStepVerification.text.BindingNotFound',
  ),
  [AuthAppStatus.UNKNOWN]: errorAlert('unknown-poll-status-alert', 'twoStepVerification.title.BindingUnknown'),
};

const alerts = {
  notInstalled: errorAlert(
    'access-app-not-detected-alert',
    'twoStepVerification.title.AppNotDetected',
    'twoStepVerification.text.AppNotDetected',
  ),
  storeNotOpened: errorAlert(
    'access-app-unable-to-open-store',
    'twoStepVerification.title.UnableToOpenStore',
    'twoStepVerification.text.UnableToOpenStore',
  ),
};
