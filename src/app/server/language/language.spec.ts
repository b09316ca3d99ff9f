import { TestBed } from '@angular/core/testing';
import {
  provideTranslateLoader,
  provideTranslateParser,
  provideTranslateService,
  TranslateService,
  TranslateStore,
} from '@ngx-translate/core';
import { Actions, ofActionDispatched, provideStore, Store } from '@ngxs/store';
import { firstValueFrom, of, Subject, throwError } from 'rxjs';
import { defaultGlobalizationInfo, Globalization } from '@app/base/formatting';
import { loadRemainingStaticTranslations, TranslationParser } from '@app/base/translations';
import { TextTables } from '@app/base/translations/text-tables';
import {
  GlobalizationGetCountries,
  GlobalizationSetGlobalizationInfo,
  GlobalizationSetInitialGlobalizationInfo,
  GlobalizationSetSelectedCountry,
} from './globalization.actions';
import {
  TranslateFetchTranslations,
  TranslateSetLanguageAndUseStaticTranslations,
  TranslateSetSelectedLanguage,
} from './translate.actions';
import { ExceptionServerException } from '../errors/exception.actions';
import { WebApiService } from '../web-api/web-api.service';
import {
  filterSupportedLanguages,
  isDeviceCultureSupportedBy,
  resolveDeviceCulture,
  toBackEndLanguageCode,
  toStaticCultureCode,
} from './cultures';
import { GlobalizationState } from './globalization.state';
import { TranslateState } from './translate.state';
import { TranslationLoader } from './translation-loader';

describe('language codes', () => {
  it.each([
    ['de-AT', 'de-CH', true],
    ['pt-PT', 'pt-BR', true],
    ['zh-Hant-TW', 'zh-CN', true],
    ['ja-JP', 'en-GB', false],
    ['en_GB', 'en-GB', false],
    [null, 'en-GB', false],
  ])('a device in %s speaks %s', (tag, code, isSystemLanguageSupported) => {
    expect(resolveDeviceCulture(tag)).toMatchObject({ culture: { code }, isSystemLanguageSupported });
  });

  it.each([
    ['en', 'en'],
    ['de-CH', 'de'],
    ['zh-CN', 'zh-cn'],
    ['zh-CHS', 'zh-cn'],
    ['zh-CHT', 'en'],
  ])('the server knows %s as %s', (code, serverCode) => {
    expect(toBackEndLanguageCode(code)).toBe(serverCode);
  });

  it.each([
    ['zh-CN', 'zh-CHS'],
    ['ZH-cn', 'en-GB'],
    ['de', 'de-CH'],
    ['fr-CA', 'fr-CA'],
    ['sr', 'sr-Latn'],
    [undefined, 'en-GB'],
  ])('%s takes the built-in texts of %s', (code, culture) => {
    expect(toStaticCultureCode(code)).toBe(culture);
  });

  it('of a company are those that the app speaks', () => {
    const company = ['en', 'tr', 'zh-CN', 'de'].map((code) => ({ code }));
    expect(filterSupportedLanguages(company).map(({ code }) => code)).toEqual(['en', 'zh-CN', 'de']);
    expect(filterSupportedLanguages(null)).toEqual([]);
    expect(isDeviceCultureSupportedBy(company, 'de-AT')).toBe(true);
    expect(isDeviceCultureSupportedBy(company, 'fr-FR')).toBe(false);
  });
});

describe('the language of the app', () => {
  const webApi = { get: vi.fn(), post: vi.fn() };
  const german = { code: 'de-CH', name: 'Deutsch' };
  let store: Store;
  let translate: TranslateService;

  beforeEach(async () => {
    await loadRemainingStaticTranslations();
    TestBed.configureTestingModule({
      providers: [
        { provide: WebApiService, useValue: webApi },
        provideTranslateService({
          loader: provideTranslateLoader(TranslationLoader),
          parser: provideTranslateParser(TranslationParser),
        }),
        { provide: TranslateStore, useClass: TextTables },
        provideStore([TranslateState, GlobalizationState]),
      ],
    });
    webApi.post.mockReset().mockReturnValue(of(null));
    webApi.get.mockReset().mockReturnValue(of({ entries: [] }));
    store = TestBed.inject(Store);
    translate = TestBed.inject(TranslateService);
    translate.use('en-GB');
  });

  const language = () => store.selectSnapshot(TranslateState.getLanguage);

  it.each(['valueOf', 'constructor', '__proto__'])('shows the name %s as it is', (name) => {
    expect(translate.instant(name)).toBe(name);
  });

  it('changes on the device with texts and month names at once', () => {
    store.dispatch(new TranslateSetLanguageAndUseStaticTranslations(german));
    expect(translate.instant('global.button.Close')).toBe('Schliessen');
    expect(Globalization.GlobalizationInfo.abbreviatedMonthNames.slice(0, 3)).toEqual(['Jan.', 'Feb.', 'Mrz.']);
    expect(store.selectSnapshot(GlobalizationState.getShortDatePattern)).toBe('dd mmm yyyy');
  });

  it('changes at the server, whose texts then lie over the built-in ones', async () => {
    const globalizationInfo = { ...defaultGlobalizationInfo(), shortDatePattern: 'dd.MM.yyyy' };
    const texts = { 'tlp.global.button.Close': 'Zu', plain: 'Ohne Punkt' };
    webApi.get.mockImplementation((_controller: string, action: string) =>
      of(
        action === 'translations'
          ? { entries: texts, globalizationInfo }
          : { entries: [{ code: 'CH', name: 'Schweiz' }] },
      ),
    );

    await firstValueFrom(store.dispatch(new TranslateSetSelectedLanguage(german)));

    expect(webApi.post).toHaveBeenCalledExactlyOnceWith('globalization', 'switchLanguage', {
      $type: 'EntityIdentifier',
      id: 'de',
    });
    expect(language()).toEqual(german);
    const shown = ['global.button.Close', 'plain', 'global.button.Back', 'special.text.SelectedLanguage'];
    expect(shown.map((key) => translate.instant(key))).toEqual(['Zu', 'Ohne Punkt', 'Zurück', 'Deutsch']);
    expect(Globalization.GlobalizationInfo).toEqual(globalizationInfo);
    expect(store.selectSnapshot(GlobalizationState.getCountries)[0].name).toBe('Schweiz');
  });

  it('stays when the server refuses the change', async () => {
    const before = language();
    webApi.post.mockReturnValue(throwError(() => ({ Message: 'M', StatusCode: 500 })));
    await firstValueFrom(store.dispatch(new TranslateSetSelectedLanguage(german)));
    expect(language()).toEqual(before);
    expect(store.selectSnapshot(TranslateState.getIsSettingCompanyLanguageInProgress)).toBe(false);
    expect(webApi.get).not.toHaveBeenCalled();
  });

  it('is the one chosen last, whichever texts arrive first', () => {
    const [slow, fast] = [new Subject(), new Subject()];
    const globalizationInfo = defaultGlobalizationInfo();
    webApi.get.mockReturnValueOnce(slow).mockReturnValueOnce(fast);
    store.dispatch(new TranslateFetchTranslations({ code: 'fr-FR', name: 'Français' }));
    store.dispatch(new TranslateFetchTranslations(german));
    fast.next({ entries: { 'tlp.a.b.C': 'deutsch' }, globalizationInfo });
    slow.next({ entries: { 'tlp.a.b.C': 'français' }, globalizationInfo });
    expect(translate.instant('a.b.C')).toBe('deutsch');
  });

  it('stays on screen as long as the texts of the new one do not come', async () => {
    vi.useFakeTimers();
    webApi.get.mockReturnValue(of({ globalizationInfo: defaultGlobalizationInfo() }));
    const fetched = firstValueFrom(store.dispatch(new TranslateFetchTranslations(german)));
    await vi.advanceTimersByTimeAsync(5000);
    await fetched;
    vi.useRealTimers();
    expect(webApi.get).toHaveBeenCalledTimes(3);
    expect(translate.getCurrentLang()).toBe('en-GB');
  });
});

describe('the countries', () => {
  const webApi = { get: vi.fn() };
  let store: Store;

  beforeEach(() => {
    TestBed.configureTestingModule({
      providers: [
        { provide: WebApiService, useValue: webApi },
        provideTranslateService(),
        provideStore([GlobalizationState]),
      ],
    });
    store = TestBed.inject(Store);
  });

  const items = () => store.selectSnapshot(GlobalizationState.getCountriesWithPhonePrefix);
  const fetchWithTime = async () => {
    vi.useFakeTimers();
    const fetched = firstValueFrom(store.dispatch(new GlobalizationGetCountries('de')));
    await vi.advanceTimersByTimeAsync(5000);
    await fetched;
    vi.useRealTimers();
  };
  const builtIn = [
    { code: 'CH', title: 'Switzerland', titleNote: '+41' },
    { code: 'GB', title: 'United Kingdom', titleNote: '+44' },
  ];

  it('carry the calling code that belongs to them, not the one that the server sends', async () => {
    expect(items()).toEqual(builtIn);
    const entries = [
      { code: 'FR', name: 'Frankreich', phonePrefixCode: '0033' },
      { code: 'AQ', name: 'Antarktis' },
    ];
    webApi.get.mockReturnValue(of({ entries }));
    await firstValueFrom(store.dispatch(new GlobalizationGetCountries('de')));
    expect(items().map(({ code, titleNote }) => [code, titleNote])).toEqual([
      ['FR', '+33'],
      ['AQ', ''],
    ]);
    store.dispatch(new GlobalizationSetSelectedCountry('FR'));
    expect(store.selectSnapshot(GlobalizationState.getSelectedCountry)?.name).toBe('Frankreich');
    store.dispatch(new GlobalizationSetSelectedCountry('XX'));
    expect(store.selectSnapshot(GlobalizationState.getSelectedCountry)).toBeUndefined();
  });

  it.each([
    ['cannot be fetched', throwError(() => ({ Message: 'M' }))],
    ['are missing in the answer', of({})],
    ['are answered with nothing', of(null)],
  ])('stay, and keep nobody out, when new ones %s', async (_, answer) => {
    webApi.get.mockReturnValue(answer);
    await fetchWithTime();
    expect(items()).toEqual(builtIn);
  });

  it('make no login speak of a change or end when their answer is late or a page', async () => {
    const told: unknown[] = [];
    TestBed.inject(Actions)
      .pipe(ofActionDispatched(ExceptionServerException))
      .subscribe(({ payload: [error] }) => told.push(error));
    for (const error of [{ IsTimeout: true }, { IsBadFormat: true }, { Message: 'M' }]) {
      webApi.get.mockReturnValue(throwError(() => error));
      await fetchWithTime();
    }
    expect(told).toEqual([{ Message: 'M' }]);
  });

  it('arrive although the connection was lost for a moment', async () => {
    const entries = [{ code: 'FR', name: 'Frankreich' }];
    webApi.get.mockReturnValueOnce(throwError(() => ({ Message: 'M' }))).mockReturnValue(of({ entries }));
    await fetchWithTime();
    expect(items().map(({ code }) => code)).toEqual(['FR']);
  });

  it('come with the settings by which amounts are written', () => {
    store.dispatch(new GlobalizationSetInitialGlobalizationInfo());
    expect(store.selectSnapshot(GlobalizationState.getShortDatePattern)).toBe('dd mmm yyyy');
    const info = { ...defaultGlobalizationInfo(), numberGroupSeparator: '.', numberDecimalSeparator: ',' };
    store.dispatch(new GlobalizationSetGlobalizationInfo(info));
    expect(Globalization.FormatNumber(1234.5, 100)).toBe('1.234,50');
    const incomplete = { numberGroupSeparator: null, abbreviatedMonthNames: null, shortDatePattern: null };
    store.dispatch(new GlobalizationSetGlobalizationInfo(incomplete as never));
    expect(Globalization.FormatNumber(1234.5, 100)).toBe('1 234.50');
    expect(Globalization.FormatDate(new Date(2026, 2, 5))).toBe('05/03/2026');
  });
});
