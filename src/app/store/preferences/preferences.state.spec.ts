/*
 * Exercises PreferencesState in a real store with a stubbed web API, where get delivers the
 * available preferences and post saves. Each test starts with the state filled by a first fetch
 * and records the actions dispatched from then on. That record shows what follows a save, and in
 * which order; other tests hold back or fail the answers to see what the state keeps.
 */
import { TestBed } from '@angular/core/testing';
import { Actions, provideStore, Store } from '@ngxs/store';
import { filter, firstValueFrom, NEVER, of, Subject, throwError } from 'rxjs';
import { PreferencesFetchAvailablePreferences } from '@app/server/actions/preferences.actions';
import { TranslateFetchTranslations } from '@app/server/language/translate.actions';
import { WebApiService } from '@app/server/web-api/web-api.service';
import {
  PreferencesSaveCurrency,
  PreferencesSaveEmailNotificationOption,
  PreferencesSaveFormat,
  PreferencesSaveLanguage,
  PreferencesSetPreferences,
  type PreferenceItem,
} from './preferences.actions';
import { dependentActions } from './dependent-actions';
import { PreferencesState } from './preferences.state';

/**
 * Turkish is there to be left out of the languages and $type to be stripped. No REPORTING_CURRENCY
 * is among the preferences, so the currency counts as never chosen.
 */
const available = {
  availableCurrencies: [{ code: 'CHF', name: 'Franc', preferred: true }],
  availableFormats: [{ code: 'de-CH', name: 'Deutsch (Schweiz)', preferred: true }],
  availableLanguages: [
    { code: 'en', name: 'English', $type: 'Language' },
    { code: 'de', name: 'Deutsch' },
    { code: 'tr', name: 'Türkçe' },
  ],
  userPreferences: [
    { type: 'LANGUAGE', value: 'en' },
    { type: 'FORMATTING', value: 'de-CH' },
    { type: 'SEND_EMAIL_NOTIFICATION', value: 'N' },
  ],
};

describe('the preferences', () => {
  const webApi = { get: vi.fn(), post: vi.fn() };
  const refreshes = dependentActions().map(({ type }) => type);
  let store: Store;
  let dispatched: { type: string; action: unknown }[];

  beforeEach(async () => {
    TestBed.configureTestingModule({
      providers: [{ provide: WebApiService, useValue: webApi }, provideStore([PreferencesState])],
    });
    webApi.get.mockReset().mockReturnValue(of(available));
    webApi.post.mockReset().mockReturnValue(of(null));
    store = TestBed.inject(Store);
    // The first fetch has to be over before the recording begins, otherwise its actions would
    // appear in every list below.
    await firstValueFrom(store.dispatch(new PreferencesFetchAvailablePreferences()));
    dispatched = [];
    // The stream reports an action again when it ends, so only its dispatch is counted. Instances
    // of action classes have their type on the constructor, the plain objects of dependentActions
    // on themselves.
    TestBed.inject(Actions)
      .pipe(filter(({ status }) => status === 'DISPATCHED'))
      .subscribe(({ action }) => dispatched.push({ type: action.constructor.type ?? action.type, action }));
  });

  const types = () => dispatched.map(({ type }) => type);
  const sendsEmail = () => store.selectSnapshot(PreferencesState.getEmailNotificationPreference);

  it('are asked for once, and offer only languages that the app speaks', async () => {
    // The preferences are loaded already, so the count stays at the one request made during the
    // setup.
    await firstValueFrom(store.dispatch(new PreferencesFetchAvailablePreferences()));
    expect(webApi.get).toHaveBeenCalledTimes(1);
    expect(store.selectSnapshot(PreferencesState.getCompanyLanguages)).toEqual([
      { code: 'en', name: 'English' },
      { code: 'de', name: 'Deutsch' },
    ]);
    // This request stays open for good. The dispatch after it must not start another, so the two
    // together add just one call.
    webApi.get.mockReturnValue(NEVER);
    store.dispatch(new PreferencesFetchAvailablePreferences(false, false));
    store.dispatch(new PreferencesFetchAvailablePreferences());
    expect(webApi.get).toHaveBeenCalledTimes(2);
  });

  it('bring texts, names and figures up to date after a change of language', async () => {
    await firstValueFrom(store.dispatch(new PreferencesSaveLanguage('de')));
    // Comparing the whole list fixes the order: the save comes first, then the texts and the
    // preferences, and the figures are fetched last.
    expect(types()).toEqual([
      '[Preferences] Save Language',
      '[Preferences] Set Preferences',
      '[Translate] Fetch Translations',
      '[Preferences] Fetch Available Preferences',
      '[Accounts] Set Company Language For User',
      '[Globalization] Get Countries',
      ...refreshes,
    ]);
    // Index 2 is the request for texts in the list above. The stub still reports "en" as the saved
    // language, yet the texts are asked for in German.
    const texts = dispatched[2].action as TranslateFetchTranslations;
    expect(texts.language).toEqual({ code: 'de', name: 'Deutsch' });
  });

  it('keep the language that was chosen while something else was being saved', async () => {
    // Holds back the answer to the first save, so that the language changes while that save is
    // under way.
    const answer = new Subject();
    webApi.post.mockReturnValueOnce(answer);
    webApi.get.mockReturnValue(of({ ...available, userPreferences: [{ type: 'LANGUAGE', value: 'de' }] }));
    store.dispatch(new PreferencesSetPreferences([{ type: 'SHARE_PRICE_VEHICLE', value: 'V' }]));
    await firstValueFrom(store.dispatch(new PreferencesSaveLanguage('de')));
    // Only now does the earlier save finish. English was the language when it began, so using the
    // language of that moment would bring back the English texts.
    answer.next(null);
    const texts = dispatched.findLast(({ type }) => type === TranslateFetchTranslations.type);
    expect(texts?.action).toEqual(new TranslateFetchTranslations({ code: 'de', name: 'Deutsch' }));
  });

  it('post nothing that is already so, yet refresh what depends on it', async () => {
    // The stored FORMATTING value is "de-CH" already.
    await firstValueFrom(store.dispatch(new PreferencesSaveFormat('de-CH')));
    expect(webApi.post).not.toHaveBeenCalled();
    // The first entry, the save action itself, is cut off. No Set Preferences follows it, but the
    // refreshes still run.
    expect(types().slice(1)).toEqual(['[User] Update Formatting Preference', ...refreshes]);
  });

  it('show a toggled notification at once and take it back when it cannot be saved', () => {
    // Keeps the save open, so that the value can be read both before and after the failure.
    const answer = new Subject();
    webApi.post.mockReturnValue(answer);
    const failed = vi.fn();
    store.dispatch(new PreferencesSaveEmailNotificationOption(true)).subscribe({ error: failed });
    expect(sendsEmail()).toBe(true);
    answer.error({ Message: 'M' });
    // Back to the "N" that the server delivered at the start.
    expect(sendsEmail()).toBe(false);
    // Taking the value back does not swallow the error: whoever dispatched the action still learns
    // of it, and only once.
    expect(failed).toHaveBeenCalledTimes(1);
  });

  it('learn from the server of a choice that was never made before', async () => {
    const currency = { type: 'REPORTING_CURRENCY', value: 'CHF' };
    // Replaces the answer only after the first fetch, so the state does not know the currency yet.
    // withValue leaves a list without that type unchanged, so the choice can only come in with the
    // preferences fetched after the save.
    webApi.get.mockReturnValue(of({ ...available, userPreferences: [...available.userPreferences, currency] }));
    await firstValueFrom(store.dispatch(new PreferencesSaveCurrency('CHF')));
    expect(store.selectSnapshot(PreferencesState.getCurrencyPreference)?.name).toBe('Franc');
  });

  it('refresh nothing after a failed save', async () => {
    webApi.post.mockReturnValue(throwError(() => ({ Message: 'M' })));
    const save = firstValueFrom(store.dispatch(new PreferencesSaveLanguage('de')));
    // The dispatch does not fail with the "M" of the post, but with the message of a timeout.
    await expect(save).rejects.toMatchObject({ Message: 'global.error.Timeout' });
    expect(store.selectSnapshot(PreferencesState.getLanguagePreference)?.code).toBe('en');
    // The first refresh stands for the whole group.
    expect(types()).not.toContain(refreshes[0]);
  });

  it('are not taken for saved as long as the server has a list in its old order', async () => {
    // The place goes into the qualifier: B, A becomes B with "0" and A with "1", so neither item
    // equals one of A, B.
    const inOrder = (...values: string[]) =>
      values.map((value, index) => ({ type: 'SHARE_PRICE_VEHICLE', value, qualifier: String(index) }));
    // Every post fails in this test, so a save can succeed only if the server's list already is
    // the wanted one.
    webApi.post.mockReturnValue(throwError(() => ({ Message: 'M' })));
    const save = (order: PreferenceItem[]) => firstValueFrom(store.dispatch(new PreferencesSetPreferences(order)));
    webApi.get.mockReturnValue(of({ ...available, userPreferences: inOrder('A', 'B') }));
    await expect(save(inOrder('B', 'A'))).rejects.toBeDefined();
    // A with "0" is in the server's list, but so is B. Looking only for the items sent would
    // wrongly take this for saved.
    await expect(save(inOrder('A'))).rejects.toBeDefined();
    // Resolves in spite of the failing post, because the server has exactly this list.
    await save(inOrder('A', 'B'));
  });

  it('send kinds that the app does not know unchanged and keep them out of its own list', async () => {
    const order = [{ type: 'SHARE_PRICE_VEHICLE', value: 'V', qualifier: '0' }];
    await firstValueFrom(store.dispatch(new PreferencesSetPreferences(order)));
    // The qualifier has to arrive as well, since it carries the order.
    expect(webApi.post).toHaveBeenCalledExactlyOnceWith('preferences', 'save', { userPreferences: order });
    expect(store.selectSnapshot(PreferencesState.getUserPreferences)).toEqual(available.userPreferences);
    // Even a kind that the app does not know leads to a new request for texts; the test with the
    // late answer builds on this.
    expect(types()).toContain('[Translate] Fetch Translations');
  });
});
