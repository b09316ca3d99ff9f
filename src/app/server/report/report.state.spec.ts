import { ErrorHandler } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { provideRouter, Router } from '@angular/router';
import { provideTranslateService } from '@ngx-translate/core';
import { provideStore, Store } from '@ngxs/store';
import { of, Subject, throwError } from 'rxjs';
import { FromBase64, GetHash } from '@app/base/text';
import { TestAccountsState, TestAuthState } from '../../../testing/signed-in-participant';
import { AppActiveState, ApplicationSetAppActiveState } from '../session/application.actions';
import { AuthUpdateAuthStatus } from '../actions/auth.actions';
import {
  ReportFlushReportEntry,
  ReportPrepareAPIReportEntry,
  ReportPrepareDeviceEntry,
  ReportPrepareLinkRequestEntry,
  ReportPrepareSessionEntry,
  ReportStartReportCycle,
} from './report.actions';
import { TranslateState } from '../language/translate.state';
import { ApplicationState } from '../session/application.state';
import { ConfigState } from '../session/config.state';
import { WebApiService } from '../web-api/web-api.service';
import { DeviceInformation } from './device-information';
import { encodeReportInfo } from './report-entry';
import { ReportState } from './report.state';

describe('the usage report', () => {
  const webApi = { post: vi.fn() };
  const device = {
    getAppInfo: async () => ({ name: 'App' }),
    getDeviceInfo: vi.fn(async () => ({ platform: 'web' })),
    getDeviceRegion: async () => 'CH',
  };
  const cycle = new ReportStartReportCycle({ period: 60000, scheduler: 60000 });
  let store: Store;

  beforeEach(() => {
    vi.useFakeTimers();
    TestBed.configureTestingModule({
      providers: [
        { provide: WebApiService, useValue: webApi },
        { provide: ErrorHandler, useValue: { handleError: () => undefined } },
        { provide: DeviceInformation, useValue: device },
        provideRouter([{ path: '**', children: [] }]),
        provideTranslateService(),
        provideStore([ApplicationState, ConfigState, ReportState, TestAccountsState, TestAuthState, TranslateState]),
      ],
    });
    webApi.post.mockReset().mockReturnValue(of(null));
    store = TestBed.inject(Store);
  });

  afterEach(() => {
    TestBed.resetTestingModule();
    vi.useRealTimers();
    vi.unstubAllGlobals();
  });

  const visit = (link: string) => store.dispatch(new ReportPrepareLinkRequestEntry(link));
  const kept = () => store.selectSnapshot(ReportState.getEntries).map(({ measures }) => measures[0].info);
  const uploads = () =>
    webApi.post.mock.calls.map(([, , report]) =>
      report.entries.map((entry: { measures: { info: string }[] }) => FromBase64(entry.measures[0].info)),
    );

  it('keeps every entry of a failed upload, and those that come while one is under way', () => {
    store.dispatch(cycle);
    visit('a');
    webApi.post.mockReturnValue(throwError(() => ({ Message: 'global.error.NetworkError' })));
    store.dispatch(new ReportFlushReportEntry()).subscribe({ error: () => undefined });
    expect(kept()).toEqual(['"a"']);

    const [first, second] = [new Subject(), new Subject()];
    webApi.post.mockReturnValueOnce(first).mockReturnValueOnce(second);
    store.dispatch(new ReportFlushReportEntry());
    visit('b');
    store.dispatch(new ReportFlushReportEntry());
    visit('c');
    first.next(null);
    expect(kept()).toEqual(['"b"', '"c"']);
    second.next(null);
    expect(kept()).toEqual(['"c"']);
    expect(uploads()).toEqual([['"a"'], ['"a"'], ['"a"', '"b"']]);
  });

  it('uploads every minute and on the way to the background, for a participant who is signed in', () => {
    store.dispatch(cycle);
    vi.advanceTimersByTime(60000);
    expect(webApi.post).not.toHaveBeenCalled();

    store.dispatch(new AuthUpdateAuthStatus(true));
    vi.advanceTimersByTime(60000);
    expect(webApi.post).toHaveBeenCalledTimes(1);
    store.dispatch(new ApplicationSetAppActiveState(AppActiveState.BACKGROUND));
    expect(webApi.post).toHaveBeenCalledTimes(2);
    store.dispatch(new ApplicationSetAppActiveState(AppActiveState.FOREGROUND));
    expect(webApi.post).toHaveBeenCalledTimes(2);
  });

  it('never uploads without a period', () => {
    store.dispatch(new ReportStartReportCycle({ period: 0, scheduler: 0 }));
    store.dispatch([new AuthUpdateAuthStatus(true), new ReportPrepareSessionEntry('start')]);
    vi.advanceTimersByTime(600000);
    expect(webApi.post).not.toHaveBeenCalled();
    expect(kept()).toHaveLength(1);
  });

  it.each([
    ['slow', () => new Subject()],
    ['broken', () => throwError(() => new Error('no network'))],
  ])('lets a login go on although the upload is %s', (_how, upload) => {
    store.dispatch(cycle);
    webApi.post.mockImplementation(upload);
    const done = vi.fn();
    store.dispatch(new ReportPrepareSessionEntry('start')).subscribe({ next: done });
    expect(webApi.post).toHaveBeenCalledTimes(1);
    expect(done).toHaveBeenCalledTimes(1);
  });

  describe('of a call with secrets', () => {
    const masked = (value: string) => ({ $type: 'AnonymizableOfString', value, displayValue: '••1' });
    const toAccount = (secret: string) => ({
      password: secret,
      isiwebnewpwd: secret,
      otpCode: secret,
      userAnswer: secret,
      channelAttributes: { CODE: secret },
      entries: [{ newPassword: secret, passwordLength: 1 }],
    });
    const ofPeople = (secret: string) => ({
      fpcHash: secret,
      bankAccount: { accountNumber: masked(secret), correspondentBank: { swiftId: secret, bankCode: secret } },
      spouseTinInfo: { tin: masked(secret), tinReenter: masked(secret), title: 'Mrs.' },
      citizenships: [{ npiDetails: [{ type: 'PASSPORT', value: masked(secret) }], selected: true }],
      fieldset: [
        { name: 'FFC_ACCOUNT_NUMBER', value: secret },
        { name: 'CITY', value: 'Basel' },
      ],
      data: { TAX_ID: { formId: 'TAX', name: 'TAX_ID', value: secret } },
      settings: { listing: 'kept', tinRequired: true },
    });
    const report = async () => {
      const secrets = { userId: 'U1', ...toAccount('s'), ...ofPeople('s') };
      const posted = structuredClone(secrets);
      const call = { action: 'mobile/login', dt: 12, info: posted, success: true };
      const prepared = store.dispatch(new ReportPrepareAPIReportEntry(call));
      await new Promise<void>((resolve) => prepared.subscribe({ complete: resolve }));
      expect(posted).toEqual(secrets);
      return kept()[0];
    };

    it('holds nothing that opens an account, and digests of what names accounts and people', async () => {
      vi.useRealTimers();
      expect(await report()).toEqual({ userId: 'U1', ...toAccount('(withheld)'), ...ofPeople(await GetHash('s')) });
    });

    it('holds no such number on a device without a digest', async () => {
      vi.useRealTimers();
      vi.stubGlobal('crypto', {});
      const text = JSON.stringify(await report());
      expect(text).toContain('"displayValue":"••1"');
      expect(text).not.toContain('"s"');
    });
  });

  it('keeps the status code of a failed call', async () => {
    vi.useRealTimers();
    const info = { code: 500, responseText: { message: 'M' } };
    const prepared = store.dispatch(new ReportPrepareAPIReportEntry({ action: 'a', dt: 1, info, success: false }));
    await new Promise<void>((resolve) => prepared.subscribe({ complete: resolve }));
    expect(store.selectSnapshot(ReportState.getEntries)[0]).toMatchObject({
      subDomain: 'SERVICE-CALL-ERROR',
      action: 'a',
      measures: [{ dt: 1, info }],
    });
  });

  it('names the direction of every navigation', async () => {
    vi.useRealTimers();
    const router = TestBed.inject(Router);
    await router.navigateByUrl('/one');
    await router.navigateByUrl('/two', { animationDirection: 'root' } as object);
    await router.navigateByUrl('/three', { animation: () => undefined } as object);
    const pages = store.selectSnapshot(ReportState.getEntries);
    expect(pages.map(({ action, measures }) => [action, measures[0].info])).toEqual([
      ['FORWARD', '/one'],
      ['ROOT', '/two'],
      ['BACK', '/three'],
    ]);
  });

  it('leaves out a device that does not tell about itself', async () => {
    vi.useRealTimers();
    const prepare = () =>
      new Promise<void>((resolve) => {
        store.dispatch(new ReportPrepareDeviceEntry()).subscribe({ complete: resolve });
      });
    device.getDeviceInfo.mockRejectedValueOnce(new Error('no plugin'));
    await prepare();
    expect(kept()).toEqual([]);
    await prepare();
    expect(kept()).toEqual([expect.objectContaining({ name: 'App', platform: 'web', region: 'CH' })]);
  });

  it.each([
    [undefined, undefined],
    [{}, ''],
    ['ü', 'w7w='],
    [{ a: 1 }, 'eyJhIjoxfQ=='],
  ])('encodes %o as %s', (info, encoded) => {
    expect(encodeReportInfo(info)).toBe(encoded);
  });
});
