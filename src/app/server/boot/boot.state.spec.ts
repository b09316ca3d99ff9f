import { TestBed } from '@angular/core/testing';
import {
  provideTranslateLoader,
  provideTranslateParser,
  provideTranslateService,
  TranslateService,
} from '@ngx-translate/core';
import { Actions, provideStore, Store } from '@ngxs/store';
import { asapScheduler, filter, firstValueFrom, NEVER, observeOn, of, throwError } from 'rxjs';
import { defaultGlobalizationInfo, Globalization } from '@app/base/formatting';
import { loadStaticTranslations, TranslationParser } from '@app/base/translations';
import { TestAccountsState, TestAuthState } from '../../../testing/signed-in-participant';
import { ACCOUNTS_STATE, isLoggedIn } from '../actions/auth.actions';
import { BootFetchBootInfo, BootInfo } from './boot.actions';
import { ConfigSetBaseUrl } from '../session/config.actions';
import { GlobalizationState } from '../language/globalization.state';
import { TranslateState } from '../language/translate.state';
import { TranslationLoader } from '../language/translation-loader';
import { CapabilitiesState } from '../session/capabilities.state';
import { ConfigState } from '../session/config.state';
import { UserState } from '../session/user.state';
import { readCsrfToken } from '../web-api/csrf-token';
import { ServerException } from '../web-api/server-exception';
import { lookupTimeout } from '../web-api/web-api-client';
import { WebApiService } from '../web-api/web-api.service';
import { BootState } from './boot.state';
import { withoutServices, withServices } from './session-address';

const host = 'https://services.example/TalvorPlusParticipant2/';

const info: BootInfo = {
  minTlmVersion: '3.28',
  talvorCsrfToken2: 'TALVOR-CSRF2-TOKEN-PARTICIPANT2=abc',
  mobileAppEligible: true,
  webAnalytics: { sessionId: 'S1' },
  user: {
    companyId: 'C',
    companyShortId: 'c',
    companyName: 'Company',
    participant: { userId: '12345' },
    translationLocale: 'de',
    formattingLocale: 'de-CH',
  },
  capabilities: [{ name: 'PHS_SWITCH', value: 'Y' }],
  prerequisites: [],
  translations: {
    entries: { 'tlp.overview.title.Page': 'Übersicht', 'tlp.global.button.Close': null as never },
    globalizationInfo: {
      abbreviatedMonthNames: [],
      shortDatePattern: 'dd.MM.yyyy',
      shortTimePattern: 'hh:mm',
      numberDecimalSeparator: ',',
      numberGroupSeparator: '.',
      rightToLeft: false,
      thousandsSign: 'K',
      millionsSign: 'M',
      billionsSign: 'B',
    },
  },
  sessionTimeout: 20000,
};

describe('the boot call', () => {
  const webApi = { baseUrl: '', get: vi.fn(), post: vi.fn() };
  let store: Store;
  let dispatched: string[];

  beforeEach(async () => {
    await loadStaticTranslations('de-CH');
    TestBed.configureTestingModule({
      providers: [
        { provide: WebApiService, useValue: webApi },
        provideTranslateService({
          loader: provideTranslateLoader(TranslationLoader),
          parser: provideTranslateParser(TranslationParser),
        }),
        provideStore([
          BootState,
          CapabilitiesState,
          ConfigState,
          GlobalizationState,
          TestAccountsState,
          TestAuthState,
          TranslateState,
          UserState,
        ]),
      ],
    });
    webApi.get.mockReset().mockReturnValue(of({ entries: [] }));
    webApi.post.mockReset().mockReturnValue(answer());
    store = TestBed.inject(Store);
    store.dispatch(new ConfigSetBaseUrl(host));
    TestBed.inject(TranslateService).use('en-GB');
    dispatched = [];
    TestBed.inject(Actions)
      .pipe(filter(({ status }) => status === 'DISPATCHED'))
      .subscribe(({ action }) => dispatched.push(action.constructor.type));
  });

  const answer = (changes: Partial<BootInfo> = {}) => of({ ...info, ...changes }).pipe(observeOn(asapScheduler));
  const boot = () => firstValueFrom(store.dispatch(new BootFetchBootInfo()));

  it('spreads the answer in the order in which the states need it', async () => {
    await boot();

    const order = [
      '[Boot] Set Boot Info',
      '[User] Update User',
      '[Accounts] Set Formatting Locale For User',
      '[Capabilities] Set Boot Capabilities',
      '[Prerequisites] Set Boot Prerequisites',
      '[Translate] Set Boot Translations',
      '[Config] Set Session Timeout',
      '[Accounts] Add Account',
      '[Globalization] Set Globalization Info',
      '[Globalization] Get Countries',
      '[Auth] Update Auth Status',
      '[Report] Prepare Session Entry',
      '[Push Notifications] Load the task detail for push notification',
    ];
    expect(dispatched.filter((type) => order.includes(type))).toEqual(order);
    expect(store.selectSnapshot(isLoggedIn)).toBe(true);
    expect(store.selectSnapshot(ConfigState.getState)).toMatchObject({
      baseUrl: `${host}services`,
      isConnectedToBackend: true,
      sessionTimeout: 20000,
    });
    expect(webApi.get).toHaveBeenCalledExactlyOnceWith('globalization', 'countries?de', false, lookupTimeout);
    expect(readCsrfToken()).toBe('abc');
  });

  it('sends no device before the phone is registered for notifications', async () => {
    await boot();
    expect(webApi.post).toHaveBeenCalledExactlyOnceWith('boot', 'get?loadAllTranslations=Y', {
      clientChannel: 'MOBILE',
      clientVersion: 3,
      defaultLanguage: 'en-GB',
      userSelectedLanguage: 'en-GB',
    });
  });

  it('keeps the built-in texts that the server does not send', async () => {
    await boot();
    const translate = TestBed.inject(TranslateService);
    expect(translate.instant('overview.title.Page')).toBe('Übersicht');
    expect(translate.instant('global.button.Close')).toBe('Schliessen');
  });

  it('remembers a first login, and only refreshes a known account', async () => {
    await boot();
    const [created] = store.selectSnapshot(ACCOUNTS_STATE).accounts;
    expect(created).toMatchObject({ userId: 'UAT12345', companyName: 'Company', biometricEnabled: 'none' });
    expect(created.formattingLocale).toBeUndefined();

    webApi.post.mockReturnValue(answer({ user: { ...info.user, companyName: 'Renamed' } }));
    await boot();
    expect(store.selectSnapshot(ACCOUNTS_STATE).accounts[1].companyName).toBe('Company');
    expect(store.selectSnapshot(ConfigState.getState).baseUrl).toBe(`${host}services`);
  });

  it('leaves the session again when the call fails', async () => {
    const failure = new ServerException(null, 500, 'Internal');
    webApi.post.mockReturnValue(throwError(() => failure));
    webApi.get.mockImplementation(() => {
      expect(webApi.baseUrl).toBe(host);
      return throwError(() => failure);
    });

    await expect(boot()).rejects.toBe(failure);

    expect(webApi.get).toHaveBeenCalledExactlyOnceWith('mobile', '?logout');
    expect(store.selectSnapshot(ConfigState.getState).baseUrl).toBe(host);
    expect(store.selectSnapshot(BootState.isLoading)).toBe(false);
    expect(dispatched).toContain('[Exception] Server Exception');
    expect(dispatched).not.toContain('[Report] Prepare Session Entry');
  });

  it.each([
    ['an app that is too old', { minTlmVersion: '3.28.1' }],
    ['a participant who may not use the app', { mobileAppEligible: false }],
  ])('does not let in %s', async (_who, difference) => {
    webApi.post.mockReturnValue(answer(difference));
    await boot();
    expect(store.selectSnapshot(isLoggedIn)).toBe(false);
    expect(dispatched).toContain('[Auth] Update Nevis Status');
    expect(dispatched).toContain('[Report] Prepare Session Entry');
    expect(dispatched).not.toContain('[Boot] Set Boot Info');
  });

  it('takes an empty answer for a failure, not for a participant who may not use the app', async () => {
    webApi.post.mockReturnValue(of({}).pipe(observeOn(asapScheduler)));
    await expect(boot()).rejects.toMatchObject({ Message: 'global.error.ApplicationError' });
    expect(dispatched).not.toContain('[Auth] Update Nevis Status');
  });

  it('lets in a participant for whom the server has no texts', async () => {
    const logged = vi.spyOn(console, 'error').mockReturnValue(undefined);
    webApi.post.mockReturnValue(answer({ translations: undefined }));
    const globalizationInfo = { ...defaultGlobalizationInfo(), shortDatePattern: 'dd.MM.yyyy' };
    const fetched = of({ entries: {}, globalizationInfo }).pipe(observeOn(asapScheduler));
    webApi.get.mockImplementation((_, action) => (action === 'translations' ? fetched : of({ entries: [] })));
    await boot();
    const admitted = ['[Boot] Set Boot Info', '[Accounts] Add Account', '[Globalization] Get Countries'];
    expect(dispatched).toEqual(expect.arrayContaining(admitted));
    expect(store.selectSnapshot(TranslateState.getLanguage).code).toBe('de');
    await vi.waitFor(() => expect(Globalization.GlobalizationInfo).toEqual(globalizationInfo));
    expect(TestBed.inject(TranslateService).instant('global.button.Close')).toBe('Schliessen');
    logged.mockRestore();
  });

  it('does not wait for the countries', async () => {
    webApi.get.mockReturnValue(NEVER);
    await boot();
    expect(store.selectSnapshot(isLoggedIn)).toBe(true);
  });
});

describe('the address of a session', () => {
  it.each([
    [host, `${host}services`],
    ['http://localhost:8080/TalvorPlusParticipant2/', 'http://localhost:8080/TalvorPlusParticipant2/services'],
  ])('%s', (address, session) => {
    expect(withServices(address)).toBe(session);
    expect(withServices(session)).toBe(session);
    expect(withoutServices(session)).toBe(address);
    expect(withoutServices(address)).toBe(address);
  });
});
