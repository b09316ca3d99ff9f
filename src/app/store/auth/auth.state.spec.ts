/*
 * Tests the login in a real store with its child states, the configuration and the secure storage,
 * while the web API, the HTTP service and the translations are mocked. The tests dispatch actions
 * as the pages would and then check the state, the actions that followed or the body of the posts.
 * The store is built anew before each test, but the mock objects are shared.
 */
import { TestBed } from '@angular/core/testing';
import { TranslateService } from '@ngx-translate/core';
import { UpdateFormValue, withNgxsFormPlugin } from '@ngxs/form-plugin';
import { Actions, ofActionDispatched, provideStore, Store } from '@ngxs/store';
import { firstValueFrom, NEVER, of, throwError } from 'rxjs';
import { AlertQueue } from '@app/server/actions/alert.actions';
import { AccountsAddAccount, LoginStatus } from '@app/server/actions/auth.actions';
import { BackendLoggingLogExceptionEntry, LogSeverity } from '@app/server/logging/backend-logging.actions';
import { ExceptionServerException } from '@app/server/errors/exception.actions';
import { TranslateSetLanguageAndUseStaticTranslations } from '@app/server/language/translate.actions';
import { ConfigState } from '@app/server/session/config.state';
import { CrossDomainRedirectException } from '@app/server/web-api/cross-domain-redirect-exception';
import { HttpApiService } from '@app/server/web-api/http-api.service';
import { WebApiService } from '@app/server/web-api/web-api.service';
import { browserDeviceServices } from '@app/device/browser-device-services';
import { SecureStorageState } from '@app/device/secure-storage/secure-storage.state';
import { AuthDoLogin, AuthSetFPCForBiometric, AuthSetUserIdAndEnvironment, AuthVerifyUser } from './auth.actions';
import { authStateChildren } from './auth-state-children';
import { AuthState } from './auth.state';
import { IdentityQuestionnaireVerifyIdentityQuestionnaire } from './identity-questionnaire/identity-questionnaire.actions';
import { PASSWORD_FORM } from './login-state.types';
import { USER_IDENTIFICATION_FORM } from './user-identification/user-identification.state';
import { UserLocationResolveUserLocationByIp } from './user-location/user-location.actions';

describe('the login', () => {
  const webApi = { baseUrl: '', post: vi.fn(), get: vi.fn() };
  const http = { get: vi.fn() };
  let store: Store;
  let actions: Actions;

  beforeEach(() => {
    // The base address lives on from one test to the next, so a test that depends on where it
    // starts sets it itself.
    webApi.post.mockReset();
    // No entries means no outage; the outage test replaces this with a severe one.
    http.get.mockReset().mockReturnValue(of({ entries: [] }));
    TestBed.configureTestingModule({
      providers: [
        provideStore([AuthState, ...authStateChildren, ConfigState, SecureStorageState], withNgxsFormPlugin()),
        browserDeviceServices(),
        { provide: WebApiService, useValue: webApi },
        { provide: HttpApiService, useValue: http },
        { provide: TranslateService, useValue: { onLangChange: NEVER, getCurrentLang: () => null } },
      ],
    });
    store = TestBed.inject(Store);
    actions = TestBed.inject(Actions);
  });

  // The default value keeps firstValueFrom from rejecting when a dispatch completes without a
  // value. Errors of the handlers still reject, which many expectations below rely on.
  const dispatch = (action: object) => firstValueFrom(store.dispatch(action), { defaultValue: null });
  const state = () => store.selectSnapshot(AuthState.getState);
  // An answer that refuses the login. Some tests need it merely to end the call once the request
  // has been posted.
  const refused = { auth: [{ name: 'result', value: 'AUTHENTICATION_FAILED' }] };

  // Has to be called before the action of interest is dispatched, because the stream does not
  // replay. The returned array goes on filling, so it is read at the end.
  function collect<T>(type: { new (...args: never[]): T; type: string }): T[] {
    const seen: T[] = [];
    actions.pipe(ofActionDispatched(type)).subscribe((action) => seen.push(action as T));
    return seen;
  }

  it('takes a remembered account with its language, and from China the server there', async () => {
    const languages = collect(TranslateSetLanguageAndUseStaticTranslations);
    const selectedLanguage = { code: 'de', name: 'Deutsch' };
    await dispatch(new AccountsAddAccount({ userId: 'TST12345', selectedLanguage }));
    // The place must be known before the account is set, because the environment is chosen at that
    // moment.
    await dispatch(new UserLocationResolveUserLocationByIp('any'));
    await dispatch(new AuthSetUserIdAndEnvironment('TST12345', true));
    expect(state()).toMatchObject({
      userId: '12345',
      environment: 'TST',
      loginMode: 'saved-user',
      nevisStatus: LoginStatus.PASSWORD_REQUIRED,
      passwordForm: { model: { password: '' }, dirty: false },
    });
    // The account keeps TST as its environment, but this build falls back to production, which in
    // China becomes PROD_CN.
    expect(store.selectSnapshot(ConfigState.getState).env).toBe('PROD_CN');
    expect(languages).toEqual([{ language: selectedLanguage }]);
  });

  it('follows redirects to other data centres, but not for ever', async () => {
    const exceptions = collect(ExceptionServerException);
    // Each post is answered with the same redirect, so nothing but a limit on their number can end
    // the chain.
    webApi.post.mockImplementation((...[, , , reportsRedirect]: unknown[]) => {
      expect(reportsRedirect).toBe(true);
      return throwError(
        () => new CrossDomainRedirectException('', 'https://na.example/TalvorPlusParticipant2/mobile/?x', true),
      );
    });
    await expect(dispatch(new AuthVerifyUser())).rejects.toMatchObject({ Message: 'global.error.NetworkError' });
    // The first post and three followed redirects make four; the redirect that answers the fourth
    // is not followed.
    expect(webApi.post).toHaveBeenCalledTimes(4);
    expect(webApi.baseUrl).toBe('https://na.example/TalvorPlusParticipant2/');
    expect(exceptions).toHaveLength(1);
  });

  it('does not move from an encrypted connection to an open one', async () => {
    // Host and path equal those of the target, so the refusal can come from nothing but the change
    // from https to http.
    const current = 'https://eu.example/TalvorPlusParticipant2/';
    webApi.baseUrl = current;
    const target = 'http://eu.example/TalvorPlusParticipant2/mobile/';
    webApi.post.mockReturnValue(throwError(() => new CrossDomainRedirectException('', target, true)));
    await expect(dispatch(new AuthVerifyUser())).rejects.toMatchObject({ Message: 'global.error.NetworkError' });
    expect(webApi.post).toHaveBeenCalledOnce();
    expect(webApi.baseUrl).toBe(current);
  });

  it('ends in an outage whatever the server has answered', async () => {
    const alerts = collect(AlertQueue);
    http.get.mockReturnValue(of({ entries: [{ severity: 'SEVERE' }] }));
    // The refusal arrives as well, to show that the outage wins and that no alert is queued beside
    // it.
    webApi.post.mockReturnValue(of(refused));
    await expect(dispatch(new AuthVerifyUser())).rejects.toThrow('active downtime');
    expect(state().nevisStatus).toBe(LoginStatus.OUTAGE);
    expect(alerts).toEqual([]);
  });

  it('sends the secret in place of the password and logs no more than its hash', async () => {
    const logs = collect(BackendLoggingLogExceptionEntry);
    const alerts = collect(AlertQueue);
    webApi.post.mockReturnValue(of(refused));
    await dispatch(new AuthSetFPCForBiometric('abc'));
    await expect(dispatch(new AuthDoLogin())).rejects.toEqual({ error: refused, severity: LogSeverity.INFO });
    // The login mode is still that of a new user, so AuthDoLogin opens no session and the first
    // post is the login itself. Index 2 is the body.
    expect(webApi.post.mock.calls[0][2]).toMatchObject({ isiwebpasswd: null, fpc: 'abc' });
    expect(alerts).toHaveLength(1);
    expect(state().isLoading).toBe(false);
    // The log entry may come after the login has already failed, hence the wait.
    await vi.waitFor(() => expect(logs).toHaveLength(1));
    expect(logs[0].information).toMatchObject({ info: { fpcHash: 'ungWv48Bz+pBQUDeXa4iI7ADYaOWF3qctBD/YfIAFa0=' } });

    // A password typed after the failed attempt goes out by itself: the secret is not sent a
    // second time.
    await dispatch(new UpdateFormValue({ path: PASSWORD_FORM, value: { password: 'typed' } }));
    await expect(dispatch(new AuthDoLogin())).rejects.toBeDefined();
    expect(webApi.post.mock.calls[1][2]).toMatchObject({ isiwebpasswd: 'typed', fpc: null });
  });

  it('forgets at the next account who the last participant was', async () => {
    webApi.post.mockReturnValue(of(refused));
    await dispatch(new UpdateFormValue({ path: USER_IDENTIFICATION_FORM, value: { emailId: 'a@brenholt.test' } }));
    const data = { TOWN: { formId: 'TOWN', name: 'TOWN', value: 'Basel', displayValue: null } };
    // The refusal rejects the dispatch, which does not matter here: the posted body is what
    // counts.
    await dispatch(new IdentityQuestionnaireVerifyIdentityQuestionnaire(data, false)).catch(() => undefined);
    expect(webApi.post.mock.calls[0][2]).toMatchObject({ email: 'a@brenholt.test', userAnswer: 'Basel' });
    await dispatch(new AccountsAddAccount({ userId: '10000002' }));
    // Setting the next account is what resets the typed address, so it has to come before the
    // second post.
    await dispatch(new AuthSetUserIdAndEnvironment('10000002', true));
    // Sent without data, so an answer left over from the first participant would show in the post.
    await dispatch(new IdentityQuestionnaireVerifyIdentityQuestionnaire(null, true)).catch(() => undefined);
    expect(webApi.post.mock.calls[1][2]).toMatchObject({ isiwebuserid: '10000002', email: '', userAnswer: null });
  });
});
