/*
 * Keeps the selected language and the list of languages in a store slice and fills the tables of
 * ngx-translate to match. Texts reach those tables from two sides: the server's, fetched or
 * delivered with the boot, pass through getKeys, speak and merge, while built-in ones go through
 * loadBuiltInTexts and replaceStandIns once their files have arrived. A switch made by the
 * participant is posted first, and its success sets off the fetch. The handlers rely on the state
 * and the table being up to date before they dispatch further actions, since those read both.
 */
import { inject, Injectable } from '@angular/core';
import { TranslateService, TranslateStore } from '@ngx-translate/core';
import { Action, Selector, State, StateContext } from '@ngxs/store';
import { catchError, defer, Observable, retry, switchMap, tap, throwError } from 'rxjs';
import type { GlobalizationInfo } from '@app/base/formatting/globalization-info';
import { loadStaticTranslations } from '@app/base/translations';
import type { EntityIdentifier } from '@app/base/types';
import {
  GlobalizationGetCountries,
  GlobalizationSetGlobalizationInfo,
  GlobalizationSetInitialGlobalizationInfo,
} from './globalization.actions';
import { LoginMessagesSetTranslationsForLoginMessages } from '../actions/login-messages.actions';
import { PreferencesFetchAvailablePreferences } from '../actions/preferences.actions';
import {
  Culture,
  TranslateFetchTranslations,
  TranslateGetAvailableLanguages,
  TranslateSetBootTranslations,
  TranslateSetLanguageAndUseStaticTranslations,
  TranslateSetLanguages,
  TranslateSetSelectedLanguage,
  TranslateSetStaticTranslations,
} from './translate.actions';
import { expectData } from '../errors/expect-data';
import { handleRequestErrors } from '../errors/handle-request-errors';
import { latestRequest } from '../errors/latest-request';
import { WebApiService } from '../web-api/web-api.service';
import { builtInTexts, Texts } from './built-in-texts';
import { resolveDeviceCulture, SupportedCulture, toBackEndLanguageCode } from './cultures';
import { furtherTries } from './further-tries';

export interface TranslateStateModel {
  languages: readonly Culture[];
  /**
   * This and systemLanguageSupported are set from the device at start, and no handler of this
   * class changes them.
   */
  defaultCultureCode: string;
  systemLanguageSupported: boolean;
  /**
   * Need not be an entry of languages: a code from the boot that the list does not know is
   * selected all the same, and setLanguages keeps a language that the new list lacks.
   */
  selectedLanguage: Culture;
  /**
   * True from the moment a switch is posted until it has succeeded or failed.
   */
  setCompanyLanguageInProgress: boolean;
}

interface TranslationsAnswer {
  entries: Texts;
  globalizationInfo?: GlobalizationInfo | null;
}

type TranslateContext = StateContext<TranslateStateModel>;

/**
 * Worked out once, when the module loads. It has to stand above the class, because the decorator
 * reads it for the defaults.
 */
const device = resolveDeviceCulture();

/** The language the app speaks, and the texts of the server laid over the built-in ones. */
@State<TranslateStateModel>({
  name: 'translate',
  defaults: {
    languages: SupportedCulture,
    defaultCultureCode: device.culture.code,
    systemLanguageSupported: device.isSystemLanguageSupported,
    selectedLanguage: device.culture,
    setCompanyLanguageInProgress: false,
  },
})
@Injectable()
export class TranslateState {
  private readonly webApi = inject(WebApiService);
  private readonly translateService = inject(TranslateService);
  /**
   * Read to learn whether a language has a table and what it shows; writing goes through
   * translateService.
   */
  private readonly tables = inject(TranslateStore);

  @Selector()
  static getState(state: TranslateStateModel): TranslateStateModel {
    return state;
  }

  @Selector()
  static getLanguage(state: TranslateStateModel): Culture {
    return state.selectedLanguage;
  }

  @Selector()
  static getLanguages(state: TranslateStateModel): readonly Culture[] {
    return state.languages;
  }

  @Selector()
  static getIsSettingCompanyLanguageInProgress(state: TranslateStateModel): boolean {
    return state.setCompanyLanguageInProgress;
  }

  @Selector()
  static getSystemLanguageSupported(state: TranslateStateModel): boolean {
    return state.systemLanguageSupported;
  }

  @Selector()
  static getDefaultCultureCode(state: TranslateStateModel): string {
    return state.defaultCultureCode;
  }

  /**
   * Hands the request on to the preferences. The list in this state changes in setLanguages alone.
   */
  @Action(TranslateGetAvailableLanguages)
  fetchAvailableLanguages(
    context: TranslateContext,
    { isRefresh }: TranslateGetAvailableLanguages,
  ): Observable<unknown> {
    return context.dispatch(new PreferencesFetchAvailablePreferences(isRefresh));
  }

  /**
   * The new language is selected only after the server has accepted the switch, so a failure
   * leaves the old one in place. The state is patched before the dispatch because
   * TranslateFetchTranslations is sent without a language and takes the selected one.
   */
  @Action(TranslateSetSelectedLanguage)
  setSelectedLanguage(context: TranslateContext, { language }: TranslateSetSelectedLanguage): Observable<unknown> {
    context.patchState({ setCompanyLanguageInProgress: true });
    const request: EntityIdentifier = { $type: 'EntityIdentifier', id: toBackEndLanguageCode(language.code) };
    return this.webApi.post('globalization', 'switchLanguage', request).pipe(
      catchError((error) => {
        // An error skips the tap below, so the flag is lowered here too. The error is thrown again
        // for handleRequestErrors to deal with.
        context.patchState({ setCompanyLanguageInProgress: false });
        return throwError(() => error);
      }),
      handleRequestErrors(context, { rethrow: false }),
      tap(() => context.patchState({ selectedLanguage: language, setCompanyLanguageInProgress: false })),
      switchMap(() =>
        context.dispatch([new TranslateFetchTranslations(), new GlobalizationGetCountries(language.code)]),
      ),
    );
  }

  /**
   * Switches without asking the server. The formats are set twice: at once, and again when the
   * files of the language are there.
   */
  @Action(TranslateSetLanguageAndUseStaticTranslations)
  setLanguageAndUseStaticTranslations(
    context: TranslateContext,
    { language }: TranslateSetLanguageAndUseStaticTranslations,
  ): void {
    // Comes first, because nameMonthsAgain later compares the state with this very object.
    context.patchState({ selectedLanguage: language });
    context.dispatch(new TranslateSetStaticTranslations(language.code));
    this.translateService.use(language.code);
    context.dispatch(new GlobalizationSetInitialGlobalizationInfo());
    // Not awaited, so the action is complete before the files arrive. The handler of
    // TranslateSetStaticTranslations does not hand out its promise, hence the call of its own
    // here.
    this.loadBuiltInTexts(language.code).then(() => this.nameMonthsAgain(context, language));
  }

  /** The names of the months came with the texts; the settings of a participant who logged in meanwhile stay. */
  private nameMonthsAgain(context: TranslateContext, language: Culture): void {
    // Compares objects, not codes: an equal code in another object, such as an entry put in by
    // setLanguages, already counts as a change and leaves the formats alone.
    if (context.getState().selectedLanguage === language) {
      context.dispatch(new GlobalizationSetInitialGlobalizationInfo());
    }
  }

  @Action(TranslateSetStaticTranslations)
  setStaticTranslations(context: TranslateContext, { payload: code }: TranslateSetStaticTranslations): void {
    if (!code) {
      return;
    }
    context.dispatch(new LoginMessagesSetTranslationsForLoginMessages());
    this.loadBuiltInTexts(code);
  }

  /** The files of a language may still be on their way when it is chosen: English stands in until they arrive. */
  private async loadBuiltInTexts(code: string): Promise<void> {
    // Has to be taken before the await. Afterwards builtInTexts can give the loaded texts, and
    // replaceStandIns could no longer tell which shown texts were only standing in.
    const standIns = builtInTexts(code);
    await loadStaticTranslations(code);
    this.replaceStandIns(code, standIns);
  }

  /**
   * A language that is passed in is selected before the request and stays selected if the request
   * fails; without one the current selection holds.
   */
  @Action(TranslateFetchTranslations)
  fetchTranslations(context: TranslateContext, { language }: TranslateFetchTranslations): Observable<unknown> {
    if (language) {
      context.patchState({ selectedLanguage: language });
    }
    const { name } = context.getState().selectedLanguage;
    // With defer each further try makes a new call. As expectData stands before retry, an answer
    // it rejects is tried again as well, and handleRequestErrors sees only the error that remains
    // after the last try.
    return defer(() => this.webApi.get<TranslationsAnswer>('globalization', 'translations')).pipe(
      expectData('entries'),
      retry(furtherTries),
      handleRequestErrors(context, { rethrow: false, isCurrent: latestRequest(this, 'translations') }),
      tap(({ entries, globalizationInfo }) => {
        const { code } = context.getState().selectedLanguage;
        this.speak(context, code, getKeys(entries));
        // Without this information the formats stay as they are.
        if (globalizationInfo) {
          context.dispatch(new GlobalizationSetGlobalizationInfo(globalizationInfo));
        }
        // Follows speak, so that this name wins over a text the server may have sent under the
        // same key.
        this.nameLanguage({ code, name });
      }),
    );
  }

  @Action(TranslateSetLanguages)
  setLanguages(context: TranslateContext, { languages }: TranslateSetLanguages): void {
    const { selectedLanguage: current } = context.getState();
    // Takes the entry of the new list so that a missing name gets filled in: with { code: 'de',
    // name: '' } selected and { code: 'de', name: 'Deutsch' } in the list, the latter becomes the
    // selection. The code must match exactly.
    const selectedLanguage = languages.find(({ code }) => code === current.code) ?? current;
    context.patchState({ languages, selectedLanguage });
    this.nameLanguage(selectedLanguage);
  }

  /** Texts that did not come are fetched. The boot does not wait for them: what it sets next would undo their formats. */
  @Action(TranslateSetBootTranslations)
  setTranslationsFromBoot(context: TranslateContext, { data }: TranslateSetBootTranslations): void {
    const { languages, selectedLanguage: current } = context.getState();
    // An empty code from the server means the language already selected.
    const languageCode = data.languageCode || current.code;
    const known = languages?.find(({ code }) => code.toLowerCase() === languageCode.toLowerCase());
    // The name stays empty for a language the list does not hold; setLanguages can supply it
    // later.
    const selectedLanguage = known ?? { code: languageCode, name: '' };
    // The fetch selects the language itself, so nothing else is left to do here.
    if (!data.entries) {
      context.dispatch(new TranslateFetchTranslations(selectedLanguage));
      return;
    }
    this.speak(context, languageCode, getKeys(data.entries));
    context.patchState({ selectedLanguage });
    this.nameLanguage(selectedLanguage);
  }

  /** Lays the server's texts over what the language has, and switches to it. */
  private speak(context: TranslateContext, code: string, texts: Texts): void {
    // The table has to be filled before use is called, because ngx-translate asks its loader for a
    // language that has no table yet.
    this.merge(code, texts);
    context.dispatch(new TranslateSetStaticTranslations(code));
    this.translateService.use(code);
  }

  /**
   * A language that was not used before starts from the built-in texts: the server names its languages otherwise than
   * the app does, and the texts of alerts must not be lost with the login.
   */
  private merge(code: string, texts: Texts): void {
    // Merging replaces equal keys and keeps the others: { a: 'A', b: 'B' } with { b: 'C' } laid
    // over it becomes { a: 'A', b: 'C' }. The other branch sets a whole new table, so the built-in
    // texts are spread in first and the given ones win.
    if (this.tables.hasTranslationFor(code)) {
      this.translateService.setTranslation(code, texts, true);
    } else {
      this.translateService.setTranslation(code, { ...builtInTexts(code), ...texts });
    }
  }

  private replaceStandIns(code: string, standIns: Texts): void {
    const shown = this.tables.getTranslations(code);
    // A language without a table needs no repair: merge will start it from the built-in texts when
    // it is first filled.
    if (!shown) {
      return;
    }
    const arrived = Object.entries(builtInTexts(code)).filter(
      ([key, text]) => shown[key] !== text && (shown[key] === undefined || shown[key] === standIns[key]),
    );
    // Setting a translation notifies its subscribers, which is needless when nothing differs.
    if (arrived.length) {
      this.translateService.setTranslation(code, Object.fromEntries(arrived), true);
    }
  }

  /**
   * Stores the name as a text in the language's own table, where it can be looked up like any
   * other.
   */
  private nameLanguage({ code, name }: Culture): void {
    this.merge(code, { 'special.text.SelectedLanguage': name });
  }
}

/** The server puts one segment more before its keys than the app uses. A key without a text leaves the built-in one. */
function getKeys(entries: Record<string, string | null>): Texts {
  // Only null is dropped; an empty text stays and replaces the built-in one.
  const texts = Object.entries(entries).filter((entry): entry is [string, string] => entry[1] !== null);
  // Cuts up to the first dot: 'app.alert.title' becomes 'alert.title'. A key without a dot stays
  // whole, since indexOf gives -1 and the cut starts at 0. If two keys become equal, the later one
  // wins.
  return Object.fromEntries(texts.map(([key, text]) => [key.slice(key.indexOf('.') + 1), text]));
}
