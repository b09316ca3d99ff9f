import { inject } from '@angular/core';
import type { ActivatedRouteSnapshot, ResolveFn } from '@angular/router';
import { Actions, ofActionCompleted, ofActionDispatched, Store } from '@ngxs/store';
import { firstValueFrom, map, merge, switchMap, take, tap, timer, type Observable } from 'rxjs';
import { BuildConfig } from '@app/base/settings/build-config';
import { ApplicationSetApplicationSource, type ReloadSource } from '@app/server/session/application.actions';
import { PUSH_NOTIFICATIONS_STATE } from '@app/server/actions/push-notifications.actions';
import { DeviceIntegrityService } from '@app/device/integrity/device-integrity.service';
import { SplashScreenHideSplashScreen } from '@app/device/splash-screen/splash-screen.actions';
import { AccountsLoadStoredAccounts } from '@app/store/auth/accounts/accounts.actions';
import { AuthSetUserIdAndEnvironment } from '@app/store/auth/auth.actions';
import {
  LoginMessagesFetchLoginMessages,
  LoginMessagesInitializeDataCenterAndFetchLoginMessages,
} from '@app/store/auth/login-messages/login-messages.actions';
import { PushNotificationsLoadPushNotificationFromSecureStorage } from '@app/store/push-notifications/push-notifications.actions';
import { AccountsState } from '@app/store/auth/accounts/accounts.state';
import { LoginMessagesState } from '@app/store/auth/login-messages/login-messages.state';
import { UserLocationResolveUserLocationByIp } from '@app/store/auth/user-location/user-location.actions';
import { NotificationsLoadNotificationStatuses } from '@app/store/notifications/notifications.actions';

/** The first page waits no longer than this for the messages shown at the login. */
const serverResponseTimeout = 1500;
const splashScreenDelay = 400;

/** Takes up why the app was started. */
export const AppStateResolver: ResolveFn<string> = ({ queryParamMap: query }) => {
  const source = query.get('source') ?? 'none';
  // It takes a while and is over when a login by face or finger wants to know.
  void inject(DeviceIntegrityService).hasObjection();
  inject(Store).dispatch([
    new ApplicationSetApplicationSource(source as ReloadSource, true),
    new NotificationsLoadNotificationStatuses(),
    new PushNotificationsLoadPushNotificationFromSecureStorage(source as ReloadSource, {
      userId: query.get('userId'),
      monitorRuleId: query.get('monitorRuleId'),
    }),
  ]);
  return source;
};

/** Chooses whom the login is offered to. Nothing that fails here keeps the login itself from opening. */
export const UserAccountsResolver: ResolveFn<boolean> = async (route) => {
  const store = inject(Store);
  const accountsLoaded = firstValueFrom(inject(Actions).pipe(ofActionCompleted(AccountsLoadStoredAccounts)));
  const userChosen = accountsLoaded.then(() => settled(store.dispatch(userToLogIn(store, route))));
  const mockUserLocation = route.queryParamMap.get('mockUserLocation');
  await settled(store.dispatch(new UserLocationResolveUserLocationByIp(mockUserLocation)));
  await settled(store.dispatch(new AccountsLoadStoredAccounts()));
  await userChosen;
  store.dispatch(new LoginMessagesInitializeDataCenterAndFetchLoginMessages());
  return true;
};

/** Tells whether this version of the app is too old, as far as that is known in time, and uncovers the first page. */
export const NeedsUpgradeResolver: ResolveFn<boolean> = () => {
  const store = inject(Store);
  const actions = inject(Actions);
  const late = actions.pipe(
    ofActionDispatched(LoginMessagesFetchLoginMessages),
    switchMap(() => timer(serverResponseTimeout)),
    map(() => false),
  );
  // When the way to the messages fails already, they are never asked for.
  const answered = actions.pipe(
    ofActionCompleted(LoginMessagesFetchLoginMessages, LoginMessagesInitializeDataCenterAndFetchLoginMessages),
    map(() => !store.selectSnapshot(LoginMessagesState.isCurrentAppVersionSupported)),
  );
  return merge(late, answered).pipe(
    take(1),
    tap(() => setTimeout(() => store.dispatch(new SplashScreenHideSplashScreen()), splashScreenDelay)),
  );
};

/** Whoever tapped a notification, else the last one who logged in on this device. */
function userToLogIn(store: Store, { queryParamMap }: ActivatedRouteSnapshot): AuthSetUserIdAndEnvironment {
  const accounts = store.selectSnapshot(AccountsState.getAccounts);
  const notifiedUser = store.selectSnapshot(PUSH_NOTIFICATIONS_STATE)?.notificationData?.userId;
  if (notifiedUser) {
    const account = accounts.find(({ userId }) => userId.endsWith(notifiedUser));
    return new AuthSetUserIdAndEnvironment(account?.userId ?? notifiedUser, true, undefined, false);
  }
  if (!accounts.length) {
    const administratedUser = BuildConfig.isAdminView ? queryParamMap.get('user') : null;
    return new AuthSetUserIdAndEnvironment(administratedUser ?? '', false, undefined, false);
  }
  const [{ userId, selectedLanguage }] = accounts;
  const language = selectedLanguage && { code: selectedLanguage.code, name: selectedLanguage.name };
  return new AuthSetUserIdAndEnvironment(userId, true, language, false);
}

function settled(work: Observable<unknown>): Promise<void> {
  return new Promise((resolve) => work.subscribe({ error: () => resolve(), complete: () => resolve() }));
}
