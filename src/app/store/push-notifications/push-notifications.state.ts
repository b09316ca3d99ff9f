/*
 * Carries a tapped push notification to its task and keeps both in the state meanwhile. A tap
 * first ends any earlier one that is still waiting, then waits for changes under way, and only
 * then stores the notification. From there it goes one of three ways: a reload if nobody is logged
 * in, a logout if someone else is, or a direct request for the task. A notification handed over
 * after a reload enters the same state, and the task request starts from it. The task opens on
 * whichever comes last, the answer or the news that the overview is initialized.
 */
import { inject, Injectable } from '@angular/core';
import { Action, Selector, State, Store, type StateContext } from '@ngxs/store';
import { catchError, EMPTY, finalize, map, of, Subject, switchMap, takeUntil, type Observable } from 'rxjs';
import { TriggerSource } from '@app/base/enums';
import { ApplicationReloadApp, ReloadSource } from '@app/server/session/application.actions';
import { AuthDoLogout, isLoggedIn } from '@app/server/actions/auth.actions';
import {
  PushNotificationsLoadTheTaskDetailForPushNotification,
  PushNotificationsPushNotificationActionExecute,
  PushNotificationsPushNotificationReceived,
  PushNotificationsRegisterDevice,
  PushNotificationsUpdatePushNotificationsPermissions,
  PushPermissionStatus,
  type PushNotificationData,
} from '@app/server/actions/push-notifications.actions';
import { ReportAction, ReportPrepareAppNativeSuccessEntry } from '@app/server/report/report.actions';
import { handleRequestErrors } from '@app/server/errors/handle-request-errors';
import { UserState, type UserStateModel } from '@app/server/session/user.state';
import { WebApiService } from '@app/server/web-api/web-api.service';
import { PushNotificationsService } from '@app/device/push-notifications/push-notifications.service';
import { ChangesUnderWay } from '@app/interaction/lasting-changes/changes-under-way';
import { ToastService } from '@app/interaction/toast/toast.service';
import {
  PushNotificationsLoadPushNotificationFromSecureStorage,
  PushNotificationsProcessReceivedPushNotification,
  PushNotificationsRequestPermissions,
} from './push-notifications.actions';
import { TasksDoTaskAction, type TaskItem } from '../tasks/tasks.actions';
import { toTaskItem, type TaskManagerEntry } from '../tasks/task-item';

export interface PushNotificationsStateModel {
  permissionsGranted: PushPermissionStatus;
  /** The notification being followed, until its task is requested. */
  notificationData: PushNotificationData | null;
  /** The task waiting to be opened. */
  notificationTask: TaskItem | null;
  /**
   * Decides who opens a task: once true, the arriving answer does so itself; before that, the task
   * waits in the state for the overview.
   */
  isOverviewInitialized: boolean;
}

type PushNotificationsContext = StateContext<PushNotificationsStateModel>;

/** Leads a tapped notification to its task, through a logout and the login of its participant where needed. */
@State<PushNotificationsStateModel>({
  name: 'pushNotifications',
  defaults: {
    permissionsGranted: PushPermissionStatus.NONE,
    notificationData: null,
    notificationTask: null,
    isOverviewInitialized: false,
  },
})
@Injectable()
export class PushNotificationsState {
  private readonly store = inject(Store);
  private readonly pushNotificationsService = inject(PushNotificationsService);
  private readonly webApi = inject(WebApiService);
  private readonly toastService = inject(ToastService);
  private readonly changesUnderWay = inject(ChangesUnderWay);
  /** Ends the way of a notification that is still waiting, for a change or for its task. */
  private readonly overtaken$ = new Subject<void>();

  @Selector()
  static getState(state: PushNotificationsStateModel): PushNotificationsStateModel {
    return state;
  }

  @Selector()
  static getPermissionsGrantedStatus(state: PushNotificationsStateModel): PushPermissionStatus {
    return state.permissionsGranted;
  }

  @Selector()
  static getNotificationUserId(state: PushNotificationsStateModel): string | null | undefined {
    return state.notificationData?.userId;
  }

  @Selector()
  static getNotificationData(state: PushNotificationsStateModel): PushNotificationData | null {
    return state.notificationData;
  }

  @Selector()
  static getPushNotificationTask(state: PushNotificationsStateModel): TaskItem | null {
    return state.notificationTask;
  }

  @Selector([PushNotificationsState, UserState.getParticipant])
  static isNotificationUserLoggedIn(
    { notificationData }: PushNotificationsStateModel,
    participant: UserStateModel['participant'],
  ): boolean {
    // Without the first check, no notification and no participant would both give undefined and
    // count as a match.
    return !!notificationData?.userId && notificationData.userId === participant?.userId;
  }

  @Action(PushNotificationsRequestPermissions)
  pushNotificationsRequestPermission(): Promise<void> {
    return this.pushNotificationsService.requestPermission();
  }

  @Action(PushNotificationsRegisterDevice)
  pushNotificationsRegisterDevice(): Promise<void> {
    return this.pushNotificationsService.registerDevice();
  }

  @Action(PushNotificationsUpdatePushNotificationsPermissions)
  updatePushNotificationsPermission(
    context: PushNotificationsContext,
    { payload }: PushNotificationsUpdatePushNotificationsPermissions,
  ): void {
    context.patchState({ permissionsGranted: payload });
  }

  @Action(PushNotificationsPushNotificationReceived)
  pushNotificationReceived(
    context: PushNotificationsContext,
    { payload }: PushNotificationsPushNotificationReceived,
  ): Observable<void> {
    const { webUserId: userId, monitorRuleId } = payload.data ?? {};
    // Stored before the toast is decided, because isForLoggedInUser() reads the notification back
    // from the state.
    if (userId) {
      context.patchState({ notificationData: { userId, monitorRuleId } });
    }
    // A message without a user is shown to whoever is there, one with a user only to that
    // participant. For user A while B is logged in no toast appears, but the report below is still
    // sent.
    if (payload.body && (!userId || this.isForLoggedInUser())) {
      void this.toastService.presentToast({
        header: 'global.title.RodaduZaredi',
        message: payload.body,
        icon: 'assets/icons/plus-icon.svg',
        position: 'top',
        timeout: 20_000,
        dismissible: true,
      });
    }
    return context.dispatch(
      new ReportPrepareAppNativeSuccessEntry({ info: { notification: payload }, action: ReportAction.INT_PUSH }),
    );
  }

  /** Of several, the last one is followed. */
  @Action(PushNotificationsPushNotificationActionExecute)
  pushNotificationActionExecute(
    context: PushNotificationsContext,
    { payload }: PushNotificationsPushNotificationActionExecute,
  ): Observable<void> {
    const userId = payload.notification.data?.webUserId;
    // Returns before the signal below, so a tap without a user does not end an earlier one that is
    // still waiting.
    if (!userId) {
      return of(undefined);
    }
    // Has to come before the new wait is set up; sent after it, the signal would end this tap as
    // well.
    this.overtaken$.next();
    const isIn = this.store.selectSnapshot(isLoggedIn);
    if (!isIn && this.changesUnderWay.isWizardSending) {
      // Nobody is called away from a password that is being set. Its owner is led to the task once they are in.
      context.patchState({ notificationData: toNotificationData(userId, payload) });
      return of(undefined);
    }
    // Picks the wait by what follows. A notification for A while A is logged in goes on in the
    // running session; for B, or with nobody logged in, a logout or a reload comes next.
    const staysInSession = isIn && userId === this.store.selectSnapshot(UserState.getParticipant)?.userId;
    // takeUntil stands before switchMap, so the signal ends the wait but not follow() once it
    // runs. That matters because follow() may dispatch AuthDoLogout, whose handler here sends the
    // same signal; in the other order the stream would cut itself off during its own logout.
    return (staysInSession ? this.changesUnderWay.untilWizardIsLeft() : this.changesUnderWay.untilAllIsTold()).pipe(
      takeUntil(this.overtaken$),
      switchMap(() => this.follow(context, userId, payload)),
    );
  }

  /** A logout under way keeps its reason. */
  @Action(AuthDoLogout)
  dropWaitingNotification(): void {
    // Ends the waits only. notificationData stays, so what follow() stored just before its logout
    // is not wiped here.
    this.overtaken$.next();
  }

  @Action(PushNotificationsLoadPushNotificationFromSecureStorage)
  updatePushNotification(
    context: PushNotificationsContext,
    { reloadSource, notificationData }: PushNotificationsLoadPushNotificationFromSecureStorage,
  ): void {
    // After a reload for another reason the state stays as it is.
    if (reloadSource === ReloadSource.PUSH_NOTIFICATION) {
      context.patchState({ notificationData });
    }
  }

  @Action(PushNotificationsLoadTheTaskDetailForPushNotification)
  loadPushNotificationTask(context: PushNotificationsContext): Observable<unknown> | void {
    const { notificationData, isOverviewInitialized } = context.getState();
    // Returning here leaves notificationData in place, so a later call, once the right participant
    // is logged in, can still request the task.
    if (!notificationData?.monitorRuleId || !this.isForLoggedInUser()) {
      return;
    }
    if (!isOverviewInitialized) {
      context.dispatch(
        new ReportPrepareAppNativeSuccessEntry({
          info: { notification: notificationData },
          action: ReportAction.EXT_PUSH,
        }),
      );
    }
    // Cleared before the request goes out, so a second call finds nothing and does not ask twice.
    // The request uses the local copy. After a failure the notification is not restored.
    context.patchState({ notificationData: null });
    // A failure ends in an empty completion and no task is stored. The takeUntil comes after the
    // wait but before the state is written: an overtaken notification cannot leave its task
    // behind, while a task already being opened is not interrupted.
    return this.webApi
      .post<TaskManagerEntry>('pushNotification', 'get', {
        $type: 'PushNotificationRequest',
        monitorRuleId: notificationData.monitorRuleId,
      })
      .pipe(
        handleRequestErrors(context, { displayAlert: false, ignoreAllExceptions: true }),
        // The participant may have sent something since the tap.
        switchMap((entry) => this.changesUnderWay.untilWizardIsLeft().pipe(map(() => entry))),
        takeUntil(this.overtaken$),
        switchMap((entry) => {
          const notificationTask = toTaskItem(entry);
          // An entry without an action has nothing to carry out and is not stored.
          if (notificationTask.action?.action) {
            context.patchState({ notificationTask });
          }
          // The overview may have been opened while the answer was on its way; then nobody else opens the task.
          return context.getState().isOverviewInitialized
            ? context.dispatch(new PushNotificationsProcessReceivedPushNotification())
            : of(undefined);
        }),
        catchError(() => EMPTY),
      );
  }

  @Action(PushNotificationsProcessReceivedPushNotification)
  processPushNotification(
    context: PushNotificationsContext,
    { overviewInitialized }: PushNotificationsProcessReceivedPushNotification,
  ): Observable<unknown> | void {
    const { notificationTask } = context.getState();
    // Set only on a true value and not reset in this class; the call made when an answer arrives
    // leaves the flag alone.
    if (overviewInitialized) {
      context.patchState({ isOverviewInitialized: true });
    }
    // If the overview is first, only the flag is kept, and the answer opens the task when it
    // comes.
    if (!notificationTask) {
      return;
    }
    // finalize clears the task after success and failure alike, so a failed task is not tried
    // again by the next call.
    return context.dispatch(new TasksDoTaskAction(notificationTask, TriggerSource.PUSH_NOTIFICATION)).pipe(
      catchError(() => EMPTY),
      finalize(() => context.patchState({ notificationTask: null })),
    );
  }

  /**
   * Checks the login again instead of relying on what was read before the wait, since the session
   * may have changed in between. The notification is stored first because the check on its user
   * and the task request both read it from the state.
   */
  private follow(
    context: PushNotificationsContext,
    userId: string,
    payload: PushNotificationsPushNotificationActionExecute['payload'],
  ): Observable<void> {
    context.patchState({ notificationData: toNotificationData(userId, payload) });
    if (!this.store.selectSnapshot(isLoggedIn)) {
      return context.dispatch(new ApplicationReloadApp({ source: ReloadSource.PUSH_NOTIFICATION }, true));
    }
    if (!this.isForLoggedInUser()) {
      return context.dispatch(new AuthDoLogout(ReloadSource.PUSH_NOTIFICATION));
    }
    // The task request takes no argument; it works from the notificationData stored above.
    return context.dispatch([
      new ReportPrepareAppNativeSuccessEntry({ info: { notificationAction: payload }, action: ReportAction.EXT_PUSH }),
      new PushNotificationsLoadTheTaskDetailForPushNotification(),
    ]);
  }

  /**
   * Compares the stored notification, not a payload, so callers must patch the state first.
   */
  private isForLoggedInUser(): boolean {
    return this.store.selectSnapshot(PushNotificationsState.isNotificationUserLoggedIn);
  }
}

function toNotificationData(
  userId: string,
  { notification }: PushNotificationsPushNotificationActionExecute['payload'],
): PushNotificationData {
  // monitorRuleId may be undefined; the user is then still led through the login, but no task is
  // requested.
  return { userId, monitorRuleId: notification.data?.monitorRuleId };
}
