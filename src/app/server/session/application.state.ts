/*
 * Handles the actions of the app's life: restart, start reason, change between foreground and
 * background, end of session and upgrade. The store keeps the start reason and the background
 * times, while the session timer, the session's end and the restart itself are left to AppService.
 * A move to the background records when it began; the return turns that into a duration and then
 * has the session checked. A restart takes its reason from the action or else from the stored
 * source, so a source set beforehand decides what a bare restart reports.
 */
import { inject, Injectable } from '@angular/core';
import { Capacitor } from '@capacitor/core';
import { Action, Selector, State, StateContext, Store } from '@ngxs/store';
import type { Observable } from 'rxjs';
import { MessageSeverity } from '@app/base/enums';
import { tableOf } from '@app/base/types';
import { settings } from '@app/base/settings/settings';
import { AlertQueue } from '../actions/alert.actions';
import {
  AppActiveState,
  ApplicationEndSession,
  ApplicationReloadApp,
  ApplicationResetSessionTimer,
  ApplicationSetAppActiveState,
  ApplicationSetApplicationSource,
  ApplicationUpgradeApp,
  RELOADED_APP_FROM_LOGOUT,
  RELOADED_APP_FROM_TIMEOUT,
  ReloadParams,
  ReloadSource,
} from './application.actions';
import { PUSH_NOTIFICATIONS_STATE } from '../actions/push-notifications.actions';
import { SplashScreenShowSplashScreen } from '../actions/splash-screen.actions';
import { SymbolicLinksHandleExternalLinkRequest } from '../actions/symbolic-links.actions';
import { AppService } from './app.service';

export interface ApplicationStateModel {
  /** Why this run started, or why a pending logout will restart the app. */
  source: ReloadSource;
  appActiveState: AppActiveState;
  /**
   * Set only while the app is in the background; the return uses it up and sets it back to null.
   */
  sleepTime: Date | null;
  wakeTime: Date | null;
  /** Milliseconds of the last stay in the background. */
  backgroundTimeDuration: number | null;
}

export const ONE_HOUR_MS = 3600000;

/** The alerts that explain a restart to the participant. */
const startAlerts: Partial<Record<ReloadSource, { header: string; text: string; action: string }>> = tableOf({
  [ReloadSource.TIMEOUT]: {
    header: 'global.title.InactivityTimeout',
    text: 'global.error.InactivityTimeout',
    action: RELOADED_APP_FROM_TIMEOUT,
  },
  [ReloadSource.GENERAL_ERROR]: {
    header: 'global.error.GenericAlertHeader',
    text: 'global.error.GeneralError',
    action: RELOADED_APP_FROM_LOGOUT,
  },
  [ReloadSource.LOGIN_ERROR]: {
    header: 'global.error.GenericAlertHeader',
    text: 'global.error.ErrorInLogin',
    action: RELOADED_APP_FROM_LOGOUT,
  },
});

/** Why the app was started and whether it is in front. */
@State<ApplicationStateModel>({
  name: 'application',
  defaults: {
    source: ReloadSource.NONE,
    appActiveState: AppActiveState.FOREGROUND,
    sleepTime: null,
    wakeTime: null,
    backgroundTimeDuration: null,
  },
})
@Injectable()
export class ApplicationState {
  private readonly store = inject(Store);
  private readonly appService = inject(AppService);

  @Selector()
  static getState(state: ApplicationStateModel): ApplicationStateModel {
    return state;
  }

  @Selector()
  static getAppActiveState(state: ApplicationStateModel): AppActiveState {
    return state.appActiveState;
  }

  @Selector()
  static getBackgroundTimeDuration(state: ApplicationStateModel): number | null {
    return state.backgroundTimeDuration;
  }

  /**
   * Counts whole hours, rounded down: 59 minutes are 3540000 ms and give 0, 60 minutes give 1.
   * Null means that no stay has been measured, which callers must tell apart from 0.
   */
  @Selector()
  static getBackgroundTimeDurationInHours({ backgroundTimeDuration }: ApplicationStateModel): number | null {
    return backgroundTimeDuration === null ? null : Math.floor(backgroundTimeDuration / ONE_HOUR_MS);
  }

  @Action(ApplicationReloadApp)
  reloadApp(context: StateContext<ApplicationStateModel>, action: ApplicationReloadApp): void {
    if (action.showSplashScreen) {
      context.dispatch(new SplashScreenShowSplashScreen());
    }
    // The whole state can stand in for a missing payload because both carry a `source`.
    const start = action.payload ?? context.getState();
    // The data of a tapped notification replaces the action's params as a whole; the two are not
    // merged. The params count for other sources, or when no notification is stored.
    this.appService.reloadApp(start, this.notificationOf(start.source) ?? action.params);
  }

  @Action(ApplicationSetApplicationSource)
  setApplicationSource(
    context: StateContext<ApplicationStateModel>,
    { payload, isFromLogin }: ApplicationSetApplicationSource,
  ): Observable<void> | void {
    // The source is stored even when no alert follows, since a later restart without a payload
    // reads it.
    context.patchState({ source: payload });
    const alert = startAlerts[payload];
    // Sources without an entry in startAlerts, such as logout, end here, and so does any text from
    // the start address that is no known source.
    if (!isFromLogin || !alert) {
      return;
    }
    return context.dispatch(
      new AlertQueue({
        id: 'app-starting-alert',
        headerNlsKey: alert.header,
        subheader: alert.text,
        actions: [{ textKey: 'global.button.Ok', action: alert.action }],
        alertLevel: MessageSeverity.ERROR,
      }),
    );
  }

  @Action(ApplicationSetAppActiveState)
  setAppActiveState(context: StateContext<ApplicationStateModel>, { payload }: ApplicationSetAppActiveState): void {
    const now = new Date();
    // Wake time and duration are cleared along with the new sleep time, so that nobody reads the
    // length of an earlier stay during this one.
    if (payload === AppActiveState.BACKGROUND) {
      context.patchState({
        appActiveState: payload,
        sleepTime: now,
        wakeTime: null,
        backgroundTimeDuration: null,
      });
      return;
    }
    // Read before the patch below, which clears it.
    const { sleepTime } = context.getState();
    // Without a sleep time the duration becomes null, not 0. That happens when the app reports the
    // foreground twice in a row or has not yet been in the background.
    context.patchState({
      appActiveState: payload,
      sleepTime: null,
      wakeTime: now,
      backgroundTimeDuration: sleepTime && now.getTime() - sleepTime.getTime(),
    });
    // Timers may stand still in the background, so a session that ran out there is noticed only by
    // this check on return.
    this.appService.checkSession();
  }

  @Action(ApplicationResetSessionTimer)
  resetSessionTimer(): void {
    this.appService.resetSessionTimer();
  }

  @Action(ApplicationEndSession)
  endSession(_: StateContext<ApplicationStateModel>, { source }: ApplicationEndSession): void {
    this.appService.endSession(source);
  }

  @Action(ApplicationUpgradeApp)
  upgradeApp(context: StateContext<ApplicationStateModel>): Observable<void> {
    const { ios, android } = settings.storePages.app;
    // Every platform but Android gets the iOS page, a browser included.
    const storePage = Capacitor.getPlatform() === 'android' ? android : ios;
    return context.dispatch(new SymbolicLinksHandleExternalLinkRequest(storePage));
  }

  /** What a restart after a tapped notification carries on, so that the login can pick its user. */
  private notificationOf(source: ReloadSource): ReloadParams | undefined {
    if (source !== ReloadSource.PUSH_NOTIFICATION) {
      return undefined;
    }
    // The notification state may be absent or hold no data; the caller then falls back to the
    // action's params.
    const notification = this.store.selectSnapshot(PUSH_NOTIFICATIONS_STATE)?.notificationData;
    return notification ? { userId: notification.userId, monitorRuleId: notification.monitorRuleId } : undefined;
  }
}
