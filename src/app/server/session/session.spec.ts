/*
 * Tests how a session runs out and how the app restarts, with the real ApplicationState,
 * ConfigState and AppService on a fake clock. The session timer is driven by actions, and each
 * logout that AppService asks for is collected in a list. Loading an address is replaced by
 * remembering it. Two ways of passing time matter: advancing the timers lets them fire, while
 * setting the system time moves the clock only, as in a background where timers stand still.
 */
import { TestBed } from '@angular/core/testing';
import { Actions, ofActionDispatched, provideStore, Store } from '@ngxs/store';
import { TestAccountsState, TestAuthState } from '../../../testing/signed-in-participant';
import { AlertQueue } from '../actions/alert.actions';
import {
  AppActiveState,
  ApplicationReloadApp,
  ApplicationResetSessionTimer,
  ApplicationSetAppActiveState,
  ApplicationSetApplicationSource,
  ReloadSource,
} from './application.actions';
import { AuthDoLogout, AuthUpdateAuthStatus } from '../actions/auth.actions';
import { ConfigSetSessionTimeout } from './config.actions';
import { AppService } from './app.service';
import { ApplicationState } from './application.state';
import { ConfigState } from './config.state';

describe('a session', () => {
  let loaded: string;
  let store: Store;
  let logouts: (ReloadSource | null | undefined)[];

  beforeEach(() => {
    vi.useFakeTimers();
    TestBed.configureTestingModule({
      providers: [provideStore([ApplicationState, ConfigState, TestAccountsState, TestAuthState])],
    });
    // Keeps the test page from being left and shows the address that a restart would load.
    vi.spyOn(AppService.prototype, 'load').mockImplementation((address) => (loaded = address));
    store = TestBed.inject(Store);
    logouts = [];
    TestBed.inject(Actions)
      .pipe(ofActionDispatched(AuthDoLogout))
      .subscribe(({ logoutSource }) => {
        logouts.push(logoutSource);
        // Plays the part of the real logout: afterwards nobody is signed in, so the session cannot
        // end a second time.
        store.dispatch(new AuthUpdateAuthStatus(false));
      });
    // A length of 20000 ms makes the session end 19000 ms after the last request.
    store.dispatch([new AuthUpdateAuthStatus(true), new ConfigSetSessionTimeout(20000)]);
  });

  afterEach(() => {
    // The timeout belongs to the fake clock, so it is cleared before the real timers come back.
    TestBed.inject(AppService).clearSessionTimeout();
    vi.useRealTimers();
    vi.restoreAllMocks();
    vi.unstubAllEnvs();
  });

  it('ends one second before the server would end it, counted from the last request', () => {
    store.dispatch(new ApplicationResetSessionTimer());
    vi.advanceTimersByTime(18000);
    store.dispatch(new ApplicationResetSessionTimer());
    // By now 36999 ms have passed since the first request but only 18999 since the second; the
    // next millisecond completes the 19000.
    vi.advanceTimersByTime(18999);
    expect(logouts).toEqual([]);
    vi.advanceTimersByTime(1);
    expect(logouts).toEqual([ReloadSource.TIMEOUT]);
  });

  it('ends nothing before the login', () => {
    store.dispatch([new AuthUpdateAuthStatus(false), new ApplicationResetSessionTimer()]);
    vi.advanceTimersByTime(60000);
    expect(logouts).toEqual([]);
  });

  // The limit itself counts as run out: 18 seconds are within the 19, and exactly 19 end the
  // session.
  it.each([
    [18, 0],
    [19, 1],
    [1200, 1],
  ])('after %d seconds in a background that keeps no timers it has ended %d times on return', (seconds, times) => {
    store.dispatch(new ApplicationResetSessionTimer());
    store.dispatch(new ApplicationSetAppActiveState(AppActiveState.BACKGROUND));
    // Fires no timer, so the logout can come only from the check on return to the foreground.
    vi.setSystemTime(Date.now() + seconds * 1000);
    store.dispatch(new ApplicationSetAppActiveState(AppActiveState.FOREGROUND));
    expect(logouts).toHaveLength(times);
  });

  it.each([
    ['goes on while the clock is put forward', 'Europe/Zurich', 0],
    ['ends in a time zone that differs in summer only', 'Africa/Algiers', 1],
  ])('%s', (_what, zone, times) => {
    vi.stubEnv('TZ', 'Europe/Zurich');
    // Five seconds before Zurich puts its clock forward at 01:00 UTC. The ten seconds below cross
    // that moment, and the offset grows from one hour to two without a change of zone.
    vi.setSystemTime('2026-03-29T00:59:55Z');
    store.dispatch(new ApplicationResetSessionTimer());
    // Algiers has an offset of one hour all year, the same as Zurich at this moment. Comparing
    // current offsets alone would therefore miss the move. The logout comes well before the 19
    // seconds are over, so it is due to the zone.
    vi.stubEnv('TZ', zone);
    vi.advanceTimersByTime(10_000);
    expect(logouts).toHaveLength(times);
  });

  it('is not renewed by a call that leaves before anybody noticed that it had run out', () => {
    store.dispatch(new ApplicationResetSessionTimer());
    vi.setSystemTime(Date.now() + 1200_000);
    // The request itself has to find that 1200 seconds are more than 19; merely starting the timer
    // again would bring the dead session back.
    store.dispatch(new ApplicationResetSessionTimer());
    expect(logouts).toEqual([ReloadSource.TIMEOUT]);
  });

  it('lets a session length of the server count from the next request on', () => {
    store.dispatch(new ApplicationResetSessionTimer());
    store.dispatch(new ConfigSetSessionTimeout(5000));
    // The running timer still has its 19 seconds. The new length of 5000 ms counts only after the
    // reset below, and then ends the session after 4000.
    vi.advanceTimersByTime(10000);
    expect(logouts).toEqual([]);
    store.dispatch(new ApplicationResetSessionTimer());
    vi.advanceTimersByTime(4000);
    expect(logouts).toHaveLength(1);
  });

  it.each([
    [59, 0],
    [60, 1],
  ])('counts %d minutes in the background as %d hours', (minutes, hours) => {
    // A foreground with no background before it measures nothing, hence null.
    store.dispatch(new ApplicationSetAppActiveState(AppActiveState.FOREGROUND));
    expect(store.selectSnapshot(ApplicationState.getBackgroundTimeDurationInHours)).toBeNull();
    store.dispatch(new ApplicationSetAppActiveState(AppActiveState.BACKGROUND));
    vi.setSystemTime(Date.now() + minutes * 60000);
    store.dispatch(new ApplicationSetAppActiveState(AppActiveState.FOREGROUND));
    expect(store.selectSnapshot(ApplicationState.getBackgroundTimeDurationInHours)).toBe(hours);
  });

  // Without a payload the stored source is still none, and the address then says logout. In the
  // last row an unescaped & would add a second source, and # would cut off the rest of the query.
  it.each([
    ['no reason', null, undefined, '?source=logout'],
    ['a reason', { source: ReloadSource.TIMEOUT }, undefined, '?source=timeout'],
    [
      'values that would end a query',
      { source: ReloadSource.PUSH_NOTIFICATION },
      { userId: 'U&source=none', monitorRuleId: 'R#1' },
      '?source=push-notification&userId=U%26source%3Dnone&monitorRuleId=R%231',
    ],
  ])('restarts the app with %s', (_what, payload, params, address) => {
    store.dispatch(new ApplicationReloadApp(payload, false, params));
    expect(loaded).toBe(address);
  });

  it('explains to the participant why the app has restarted', () => {
    const alerts: (string | undefined)[] = [];
    TestBed.inject(Actions)
      .pipe(ofActionDispatched(AlertQueue))
      .subscribe(({ payload }) => alerts.push(payload.subheader));
    // Not marked as coming from the login, so this one must queue no alert.
    store.dispatch(new ApplicationSetApplicationSource(ReloadSource.TIMEOUT));
    // The address may say anything.
    const unknown = 'constructor' as ReloadSource;
    // Logout has no alert. The text constructor is a member that plain objects inherit, so a
    // careless lookup in the table of alerts would find something under it.
    for (const source of [ReloadSource.LOGOUT, ReloadSource.TIMEOUT, unknown, ReloadSource.GENERAL_ERROR]) {
      store.dispatch(new ApplicationSetApplicationSource(source, true));
    }
    expect(alerts).toEqual(['global.error.InactivityTimeout', 'global.error.GeneralError']);
  });
});
