import { inject, Injectable } from '@angular/core';
import { createModelSelector, Store } from '@ngxs/store';
import { type Observable } from 'rxjs';
import { PreferencesFetchAvailablePreferences } from '@app/server/actions/preferences.actions';
import type { Culture } from '@app/server/language/translate.actions';
import { LoadingService } from '@app/interaction/loading/loading.service';
import type { LookupListItem } from '@app/interaction/lookup-list/lookup-list-item';
import {
  PreferencesSaveCurrency,
  PreferencesSaveEmailNotificationOption,
  PreferencesSaveFormat,
  PreferencesSaveLanguage,
} from '@app/store/preferences/preferences.actions';
import type { CurrencyOption, FormatOption } from '@app/store/preferences/available-preferences';
import { PreferencesState } from '@app/store/preferences/preferences.state';

const getViewState = createModelSelector({
  languages: PreferencesState.getCompanyLanguages,
  languagePreference: PreferencesState.getLanguagePreference,
  currencies: PreferencesState.getCurrencies,
  currencyPreference: PreferencesState.getCurrencyPreference,
  formats: PreferencesState.getFormats,
  formatPreference: PreferencesState.getFormatPreference,
  emailNotificationPreference: PreferencesState.getEmailNotificationPreference,
  pageLoading: PreferencesState.isLoading,
  pageLoadingFailed: PreferencesState.getFailed,
});

/** What the participant has chosen and can choose from. */
@Injectable({ providedIn: 'root' })
export class PreferencesFacade {
  private readonly store = inject(Store);
  private readonly loadingService = inject(LoadingService);

  readonly viewState$ = this.store.select(getViewState);
  readonly orgPreferencesInfo$ = this.store.select(PreferencesState.getOrgPreferencesInfo);

  get sendsEmailNotifications(): boolean {
    return this.store.selectSnapshot(PreferencesState.getEmailNotificationPreference);
  }

  /** A failure shows on the page itself. */
  loadPreferences(): void {
    this.store.dispatch(new PreferencesFetchAvailablePreferences()).subscribe({ error: () => undefined });
  }

  saveLanguagePreference(code: string): Observable<unknown> {
    return this.loadingService.dispatch(new PreferencesSaveLanguage(code));
  }

  saveFormatPreference(code: string): Observable<unknown> {
    return this.loadingService.dispatch(new PreferencesSaveFormat(code));
  }

  saveCurrencyPreference(code: string): Observable<unknown> {
    return this.loadingService.dispatch(new PreferencesSaveCurrency(code));
  }

  saveEmailNotificationPreference(enabled: boolean): Observable<unknown> {
    return this.loadingService.dispatch(new PreferencesSaveEmailNotificationOption(enabled));
  }
}

export function toLanguageItem({ code, name }: Culture): LookupListItem {
  return { code, title: name };
}

export function toFormatItem({ code, name, amountExample, dateExample }: FormatOption): LookupListItem {
  return { code, title: name, subtitle: `${amountExample} • ${dateExample}` };
}

export function toCurrencyItem({ code, name, symbol }: CurrencyOption): LookupListItem {
  return { code, title: `${name} (${symbol && symbol !== code ? `${code} • ${symbol}` : code})` };
}
