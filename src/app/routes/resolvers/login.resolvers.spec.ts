import { Injectable } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { convertToParamMap, type ActivatedRouteSnapshot, type RouterStateSnapshot } from '@angular/router';
import { Action, Actions, provideStore, State, Store } from '@ngxs/store';
import { NEVER, of, throwError, type Observable } from 'rxjs';
import { SplashScreenHideSplashScreen } from '@app/device/splash-screen/splash-screen.actions';
import { AccountsLoadStoredAccounts } from '@app/store/auth/accounts/accounts.actions';
import { AuthSetUserIdAndEnvironment } from '@app/store/auth/auth.actions';
import {
  LoginMessagesFetchLoginMessages,
  LoginMessagesInitializeDataCenterAndFetchLoginMessages,
} from '@app/store/auth/login-messages/login-messages.actions';
import { UserLocationResolveUserLocationByIp } from '@app/store/auth/user-location/user-location.actions';
import { NeedsUpgradeResolver, UserAccountsResolver } from './login.resolvers';

/**
 * The action handlers read these two when an action arrives, so a test has to set them before it
 * starts a resolver.
 */
let location: Observable<unknown>;
let messages: Observable<unknown>;

@State({ name: 'accounts', defaults: { accounts: [] } })
@Injectable()
class TestState {
  @Action(UserLocationResolveUserLocationByIp)
  resolveLocation() {
    return location;
  }
  @Action(LoginMessagesFetchLoginMessages)
  fetchMessages() {
    return messages;
  }
}

/**
 * With "0" as the least version, the tests below expect that no upgrade is needed.
 */
@State({ name: 'loginMessages', defaults: { minTLMVersion: '0' } })
@Injectable()
class TestLoginMessagesState {}

@State<{ notificationData: { userId: string } | null }>({
  name: 'pushNotifications',
  defaults: { notificationData: null },
})
@Injectable()
class TestPushNotificationsState {}

describe('The start of the login', () => {
  let store: Store;
  let dispatched: object[];

  const ofType = <T extends object>(type: new (...args: never[]) => T) =>
    dispatched.filter((action): action is T => action instanceof type);

  // The resolvers call `inject()`, which works only inside an injection context. Of the route just
  // the query parameters are filled in; a resolver that reads more of it needs more here.
  function resolve(resolver: typeof UserAccountsResolver, query: Record<string, string> = {}) {
    const route = { queryParamMap: convertToParamMap(query) } as unknown as ActivatedRouteSnapshot;
    return TestBed.runInInjectionContext(() => resolver(route, {} as RouterStateSnapshot));
  }

  beforeEach(() => {
    vi.useFakeTimers();
    location = messages = of(undefined);
    dispatched = [];
    TestBed.configureTestingModule({
      providers: [
        provideStore([TestState, TestLoginMessagesState, TestPushNotificationsState], { developmentMode: true }),
      ],
    });
    store = TestBed.inject(Store);
    // The stream reports an action when it is dispatched and again when it ends. Taking only the
    // first status records each action once.
    TestBed.inject(Actions).subscribe(({ action, status }) => {
      if (status === 'DISPATCHED') {
        dispatched.push(action);
      }
    });
  });

  afterEach(() => vi.useRealTimers());

  const german = { code: 'de-CH', name: 'Deutsch' };

  // A notified "111" belongs to the stored "UAT111", so the stored form is offered although
  // "UAT222" comes first. When only "UAT222" is stored, the bare "111" is offered instead, as a
  // returning user.
  it.each([
    ['nobody', [], null, { userId: '', returningUser: false }],
    ['the last one', [{ userId: 'UAT222', selectedLanguage: german }], null, { userId: 'UAT222', language: german }],
    ['the notified one', [{ userId: 'UAT222' }, { userId: 'UAT111' }], '111', { userId: 'UAT111' }],
    ['a stranger who was notified', [{ userId: 'UAT222' }], '111', { userId: '111', returningUser: true }],
  ])('offers it to %s', async (_, accounts, notifiedUser, expected) => {
    const notificationData = notifiedUser && { userId: notifiedUser };
    // The reset replaces the whole state without running a handler, so nothing is added to
    // `dispatched`. Spreading the snapshot keeps the messages' slice.
    store.reset({ ...store.snapshot(), accounts: { accounts }, pushNotifications: { notificationData } });
    await resolve(UserAccountsResolver);
    expect(ofType(AuthSetUserIdAndEnvironment)).toEqual([
      expect.objectContaining({ ...expected, updateNevisStatus: false }),
    ]);
  });

  it('opens although the place of the device cannot be found out', async () => {
    // The failed lookup must neither reject the resolver nor keep the two later actions from being
    // sent.
    location = throwError(() => new Error('offline'));
    await expect(resolve(UserAccountsResolver)).resolves.toBe(true);
    expect(ofType(AccountsLoadStoredAccounts)).toHaveLength(1);
    expect(ofType(LoginMessagesInitializeDataCenterAndFetchLoginMessages)).toHaveLength(1);
  });

  it.each([
    ['answers', of(undefined), 0],
    ['fails', throwError(() => new Error('offline')), 0],
    ['does not answer', NEVER, 1500],
  ])('uncovers the first page when the server of the messages %s', async (_, answer, wait) => {
    messages = answer;
    const seen: unknown[] = [];
    (resolve(NeedsUpgradeResolver) as Observable<boolean>).subscribe((needsUpgrade) => seen.push(needsUpgrade));
    // The resolver is subscribed first, so it is already listening when the answer comes. The
    // empty error handler takes up the failure of the second row, which would otherwise surface as
    // unhandled.
    store.dispatch(new LoginMessagesFetchLoginMessages()).subscribe({ error: () => undefined });
    if (wait) {
      // For the silent server nothing may have come after 1499 ms, and the answer is due at 1500.
      // The other rows have a wait of 0 and skip this.
      await vi.advanceTimersByTimeAsync(wait - 1);
      expect(seen).toEqual([]);
      await vi.advanceTimersByTimeAsync(1);
    }
    expect(seen).toEqual([false]);
    // The splash screen goes 400 ms after the answer: still there at 399, gone one later. For the
    // silent server that is 1900 ms in all.
    await vi.advanceTimersByTimeAsync(399);
    expect(ofType(SplashScreenHideSplashScreen)).toHaveLength(0);
    await vi.advanceTimersByTimeAsync(1);
    expect(ofType(SplashScreenHideSplashScreen)).toHaveLength(1);
  });
});
