import { TestBed } from '@angular/core/testing';
import { TranslateService } from '@ngx-translate/core';
import { provideStore, Store } from '@ngxs/store';
import { firstValueFrom, of, Subject, throwError } from 'rxjs';
import { HttpApiService } from '@app/server/web-api/http-api.service';
import { WebApiService } from '@app/server/web-api/web-api.service';
import {
  LoginMessagesFetchLoginMessages,
  LoginMessagesRefreshLoginMessages,
  LoginMessagesResolveAndStoreDataCenter,
} from './login-messages.actions';
import type { LoginMessage } from './login-message';
import { LoginMessagesState } from './login-messages.state';

describe('login messages', () => {
  const http = { get: vi.fn() };
  const onLangChange = new Subject<void>();
  // `language` is read at the time of the call, so a test can switch it after the store has been
  // built.
  const translate = { onLangChange, getCurrentLang: () => language, setTranslation: vi.fn() };
  let language = 'de-CH';
  let store: Store;

  beforeEach(() => {
    http.get.mockReset();
    translate.setTranslation.mockReset();
    TestBed.configureTestingModule({
      providers: [
        provideStore([LoginMessagesState]),
        { provide: HttpApiService, useValue: http },
        { provide: WebApiService, useValue: {} },
        { provide: TranslateService, useValue: translate },
      ],
    });
    store = TestBed.inject(Store);
  });

  // An action that completes without a value would make `firstValueFrom` reject; the default value
  // prevents this.
  const dispatch = (action: object) => firstValueFrom(store.dispatch(action), { defaultValue: null });
  // The forced reload makes sure that the file is read even if 'PROD' was asked for before.
  const load = async (file: object) => {
    http.get.mockReturnValue(of(file));
    await dispatch(new LoginMessagesFetchLoginMessages('PROD', true));
  };
  const inHours = (hours: number) => new Date(Date.now() + hours * 3_600_000);
  const critical = (id: string, more: Partial<LoginMessage> = {}) => ({ id, severity: 'CRITICAL', ...more });

  it('closes the login only for an outage that is on, at the data centre of the user', async () => {
    // 'later' stands before 'soon' to show that the start decides and not the place in the file.
    // 'na' is on, but is left out while the data centre is unknown. The ERROR entry belongs
    // neither to the outages nor to the notices.
    const entries = [
      null,
      { id: 'error', severity: 'ERROR' },
      critical('over', { validTo: inHours(-1) }),
      critical('later', { validFrom: inHours(2), validTo: inHours(3) }),
      critical('soon', { validFrom: inHours(1), validTo: inHours(3) }),
      critical('na', { dc: 'na', validFrom: inHours(-1) }),
      { id: 'note', severity: 'WARNING' },
    ];
    await load({ entries });
    expect(store.selectSnapshot(LoginMessagesState.getCriticalMessage)).toBeNull();
    expect(store.selectSnapshot(LoginMessagesState.getUpcomingCriticalMessage)?.id).toBe('soon');
    expect(store.selectSnapshot(LoginMessagesState.getNonCriticalLoginMessages).map(({ id }) => id)).toEqual(['note']);
    await dispatch(new LoginMessagesResolveAndStoreDataCenter('NA'));
    expect(store.selectSnapshot(LoginMessagesState.getCriticalMessage)?.id).toBe('na');
  });

  // A file without a minimum version shuts nobody out.
  it.each([
    [undefined, true],
    ['3.28', true],
    ['3.28.1', false],
  ])('with the minimum version %s the app is supported: %s', async (minTLMVersion, isSupported) => {
    await load({ minTLMVersion, entries: [] });
    expect(store.selectSnapshot(LoginMessagesState.isCurrentAppVersionSupported)).toBe(isSupported);
  });

  it('gives its texts to every language that is chosen, in English where one is missing', async () => {
    const translations = { t: { 'en-GB': 'Closed' }, u: { 'en-GB': 'Soon', 'de-CH': 'Bald' }, v: {} };
    await load({ entries: [{ title: 't' }], translations });
    language = 'en-GB';
    // No second file is read here; the texts already stored are handed over for the new language.
    onLangChange.next();
    expect(translate.setTranslation.mock.calls).toEqual([
      [
        'de-CH',
        {
          t_maintenance_message: 'Closed',
          u_maintenance_message: 'Bald',
          v_maintenance_message: 'v_maintenance_message',
        },
        true,
      ],
      [
        'en-GB',
        {
          t_maintenance_message: 'Closed',
          u_maintenance_message: 'Soon',
          v_maintenance_message: 'v_maintenance_message',
        },
        true,
      ],
    ]);
  });

  it('keeps what it knows when the file cannot be read, and asks again only when told to', async () => {
    await load({ entries: [critical('known')] });
    http.get.mockReturnValue(throwError(() => new Error('offline')));
    await expect(dispatch(new LoginMessagesRefreshLoginMessages())).rejects.toThrow('offline');
    await dispatch(new LoginMessagesFetchLoginMessages('PROD'));
    // The two reads are the first load and the refresh. The last fetch is skipped, because the
    // environment 'PROD' was stored even though its read failed.
    expect(http.get).toHaveBeenCalledTimes(2);
    expect(store.selectSnapshot(LoginMessagesState.getState).failed).toBe(true);
    expect(store.selectSnapshot(LoginMessagesState.getCriticalMessage)?.id).toBe('known');
  });
});
