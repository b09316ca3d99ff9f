import { TestBed } from '@angular/core/testing';
import { Actions, ofActionDispatched, provideStore, Store } from '@ngxs/store';
import { Subject } from 'rxjs';
import { ApplicationReloadApp, ReloadSource } from '@app/server/session/application.actions';
import { AuthDoLogout, AuthUpdateAuthStatus } from '@app/server/actions/auth.actions';
import {
  PushNotificationsPushNotificationActionExecute,
  PushNotificationsPushNotificationReceived,
} from '@app/server/actions/push-notifications.actions';
import { UserUpdateUser, type BootUser } from '@app/server/session/user.actions';
import { UserState } from '@app/server/session/user.state';
import { WebApiService } from '@app/server/web-api/web-api.service';
import { browserDeviceServices } from '@app/device/browser-device-services';
import { ChangesUnderWay } from '@app/interaction/lasting-changes/changes-under-way';
import { ToastService } from '@app/interaction/toast/toast.service';
import {
  PushNotificationsLoadPushNotificationFromSecureStorage,
  PushNotificationsProcessReceivedPushNotification,
} from './push-notifications.actions';
import { TasksDoTaskAction } from '../tasks/tasks.actions';
import { TestAccountsState, TestAuthState } from '../../../testing/signed-in-participant';
import { PushNotificationsState } from './push-notifications.state';

describe('PushNotificationsState', () => {
  let store: Store;
  let answer: Subject<unknown>;
  const post = vi.fn();
  const presentToast = vi.fn();
  let dispatched: unknown[];
  const state = () => store.selectSnapshot(PushNotificationsState.getState);
  const notification = (webUserId?: string, monitorRuleId?: string) => ({
    body: 'A task is waiting',
    data: { webUserId, monitorRuleId },
  });
  const tap = (webUserId?: string, monitorRuleId?: string) =>
    store.dispatch(
      new PushNotificationsPushNotificationActionExecute({ notification: notification(webUserId, monitorRuleId) }),
    );
  const entry = { id: 7, title: 'Vote', status: 'IDLE', actions: [{ action: 'tavElection' }] };

  beforeEach(() => {
    answer = new Subject();
    post.mockReset().mockReturnValue(answer);
    presentToast.mockReset().mockResolvedValue(null);
    TestBed.configureTestingModule({
      providers: [
        provideStore([PushNotificationsState, UserState, TestAuthState, TestAccountsState]),
        browserDeviceServices(),
        { provide: WebApiService, useValue: { post } },
        { provide: ToastService, useValue: { presentToast } },
      ],
    });
    store = TestBed.inject(Store);
    dispatched = [];
    TestBed.inject(Actions)
      .pipe(ofActionDispatched(ApplicationReloadApp, AuthDoLogout, TasksDoTaskAction))
      .subscribe((action) => dispatched.push(action));
  });

  const login = () =>
    store.dispatch([
      new AuthUpdateAuthStatus(true),
      new UserUpdateUser({ participant: { userId: 'anna' } } as BootUser),
    ]);

  it('restarts the app for a tap while nobody is logged in, and takes the notification up again afterwards', () => {
    tap('anna', 'rule');
    expect(dispatched).toEqual([new ApplicationReloadApp({ source: ReloadSource.PUSH_NOTIFICATION }, true)]);
    expect(state().notificationData).toEqual({ userId: 'anna', monitorRuleId: 'rule' });

    const again = { userId: 'anna', monitorRuleId: 'other' };
    store.dispatch(new PushNotificationsLoadPushNotificationFromSecureStorage(ReloadSource.LOGOUT, again));
    expect(state().notificationData).not.toEqual(again);
    store.dispatch(new PushNotificationsLoadPushNotificationFromSecureStorage(ReloadSource.PUSH_NOTIFICATION, again));
    expect(state().notificationData).toEqual(again);
  });

  it("logs out for somebody else's notification and does nothing for nobody's", () => {
    login();
    tap('bert', 'rule');
    expect(dispatched).toEqual([new AuthDoLogout(ReloadSource.PUSH_NOTIFICATION)]);
    tap();
    tap('anna');
    expect(dispatched).toHaveLength(1);
    expect(post).not.toHaveBeenCalled();
  });

  it('leaves a session that ends while a notification waits for a change its own reason', () => {
    vi.useFakeTimers();
    onTestFinished(() => void vi.useRealTimers());
    store.reset({ ...store.snapshot(), alert: { isShowing: false, queuedAlerts: [] } });
    login();
    const endChange = TestBed.inject(ChangesUnderWay).begin(null);
    tap('bert', 'rule');
    store.dispatch(new AuthDoLogout(ReloadSource.TIMEOUT));
    endChange();
    vi.runAllTimers();
    expect(dispatched).toEqual([new AuthDoLogout(ReloadSource.TIMEOUT)]);
  });

  it.each(['before the tap', 'while the task is loading', 'after the task has arrived'])(
    'opens the task once when the overview appears %s',
    (moment) => {
      login();
      const openOverview = (at: string) =>
        at === moment && store.dispatch(new PushNotificationsProcessReceivedPushNotification(true));
      openOverview('before the tap');
      tap('anna', 'rule');
      expect(post.mock.calls).toEqual([
        ['pushNotification', 'get', { $type: 'PushNotificationRequest', monitorRuleId: 'rule' }],
      ]);
      openOverview('while the task is loading');
      answer.next(entry);
      openOverview('after the task has arrived');
      expect(dispatched).toMatchObject([{ task: { id: 7 }, source: 'PUSH_NOTIFICATION' }]);
      expect(state()).toMatchObject({ notificationTask: null, notificationData: null });
    },
  );

  it('lets nothing wait after a failure or for a task without an action', () => {
    login();
    tap('anna', 'rule');
    answer.next({ ...entry, actions: undefined });
    expect(state().notificationTask).toBeNull();
    answer = new Subject();
    post.mockReturnValue(answer);
    tap('anna', 'rule');
    answer.error({ StatusCode: 500 });
    expect(state().notificationTask).toBeNull();
  });

  it.each([
    ['anna', 1],
    ['bert', 0],
    [undefined, 1],
  ])('shows a notification for %s that arrives in the open app %s times', (userId, times) => {
    login();
    store.dispatch(new PushNotificationsPushNotificationReceived(notification(userId)));
    expect(presentToast).toHaveBeenCalledTimes(times);
  });
});
