import { inject, Injectable } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { Action, Selector, State, StateContext } from '@ngxs/store';
import { catchError, defer, filter, of, retry, tap, type Observable } from 'rxjs';
import { Globalization } from '@app/base/formatting';
import { defaultGlobalizationInfo, type GlobalizationInfo } from '@app/base/formatting/globalization-info';
import { ExceptionMessages, ServerMessage } from '@app/base/messages';
import { getPhonePrefix } from '@app/base/phone';
import type { Country } from '@app/base/types';
import {
  ExceptionServerException,
  ExceptionsSendFieldMessages,
  ExceptionsSendNonFieldMessages,
} from '../errors/exception.actions';
import { furtherTries } from './further-tries';
import {
  GlobalizationFetchMissingCountries,
  GlobalizationGetCountries,
  GlobalizationSetGlobalizationInfo,
  GlobalizationSetInitialGlobalizationInfo,
  GlobalizationSetSelectedCountry,
} from './globalization.actions';
import { latestRequest } from '../errors/latest-request';
import type { ServerError } from '../web-api/server-exception';
import { defaultTimeout, lookupTimeout } from '../web-api/web-api-client';
import { WebApiService } from '../web-api/web-api.service';

export interface GlobalizationStateModel {
  countries: Country[];
  selectedCountry?: Country;
  globalizationInfo: GlobalizationInfo | null;
  /** The language in which the names didn't come. */
  missingLanguage?: string;
}

/** One row of a country picker. */
export interface CountryItem {
  code: string;
  title: string;
  titleNote?: string;
  data?: Country;
}

interface CountriesAnswer {
  entries?: Country[] | null;
  messages?: ServerMessage[];
}

const monthKeys = ['JAN', 'FEB', 'MAR', 'APR', 'MAY', 'JUN', 'JUL', 'AUG', 'SEP', 'OCT', 'NOV', 'DEC'].map(
  (month) => `global.label.Month_${month}`,
);

const toPrefixItem = ({ code, name, phonePrefixCode }: Country): CountryItem => ({
  code,
  title: name,
  titleNote: phonePrefixCode,
});

/** Told like others, it would speak of a change that may have been made, or end the session that has just begun. */
const isWithoutAnswer = ({ IsTimeout, IsBadFormat }: Partial<ServerError>) => IsTimeout || IsBadFormat;

/** The countries offered in pickers and the settings by which numbers and short dates are written. */
@State<GlobalizationStateModel>({
  name: 'globalization',
  defaults: {
    countries: [
      { code: 'CH', name: 'Switzerland', phonePrefixCode: '+41' },
      { code: 'GB', name: 'United Kingdom', phonePrefixCode: '+44' },
    ],
    globalizationInfo: null,
  },
})
@Injectable()
export class GlobalizationState {
  private readonly webApi = inject(WebApiService);
  private readonly translateService = inject(TranslateService);

  @Selector()
  static getState(state: GlobalizationStateModel): GlobalizationStateModel {
    return state;
  }

  @Selector()
  static getCountries(state: GlobalizationStateModel): Country[] {
    return state.countries;
  }

  @Selector()
  static getSelectedCountry(state: GlobalizationStateModel): Country | undefined {
    return state.selectedCountry;
  }

  @Selector()
  static getCountriesWithPhonePrefix(state: GlobalizationStateModel): CountryItem[] {
    return state.countries.map(toPrefixItem);
  }

  @Selector()
  static getCountriesForSelect(state: GlobalizationStateModel): CountryItem[] {
    return state.countries.map((country) => ({ code: country.code, title: country.name, data: country }));
  }

  @Selector()
  static getTestCountriesWithPhonePrefix(): CountryItem[] {
    return [
      { code: 'GB', name: 'United Kingdom', phonePrefixCode: '+44' },
      { code: 'US', name: 'United States', phonePrefixCode: '+1' },
    ].map(toPrefixItem);
  }

  @Selector()
  static getGlobalizationInfo(state: GlobalizationStateModel): GlobalizationInfo | null {
    return state.globalizationInfo;
  }

  @Selector()
  static getShortDatePattern(state: GlobalizationStateModel): string | null {
    return state.globalizationInfo?.shortDatePattern ?? null;
  }

  /** Never fails: without new names the old ones stay, and the language or the login goes on. */
  @Action(GlobalizationGetCountries)
  getCountries(
    context: StateContext<GlobalizationStateModel>,
    { payload: languageCode, timeout = lookupTimeout }: GlobalizationGetCountries,
  ): Observable<unknown> {
    const isCurrent = latestRequest(this, 'countries');
    const request = `countries?${languageCode}`;
    context.patchState({ missingLanguage: undefined });
    return defer(() => this.webApi.get<CountriesAnswer | null>('globalization', request, false, timeout)).pipe(
      retry(furtherTries),
      catchError((error) => {
        if (isCurrent() && !isWithoutAnswer(error)) {
          context.dispatch(new ExceptionServerException([error]));
        }
        return of(null);
      }),
      filter(isCurrent),
      tap((answer) => {
        this.showMessages(context, answer ?? {});
        if (!answer?.entries?.length) {
          context.patchState({ missingLanguage: languageCode });
        } else {
          const countries = answer.entries.map((country) => ({
            ...country,
            phonePrefixCode: getPhonePrefix(country.code),
          }));
          context.patchState({ countries });
        }
      }),
    );
  }

  @Action(GlobalizationFetchMissingCountries)
  fetchMissingCountries({ getState, dispatch }: StateContext<GlobalizationStateModel>): void {
    const { missingLanguage } = getState();
    if (missingLanguage) {
      dispatch(new GlobalizationGetCountries(missingLanguage, defaultTimeout));
    }
  }

  @Action(GlobalizationSetSelectedCountry)
  setSelectedCountry(
    context: StateContext<GlobalizationStateModel>,
    { selectedCountryCode }: GlobalizationSetSelectedCountry,
  ): void {
    const selectedCountry = context.getState().countries.find(({ code }) => code === selectedCountryCode);
    context.patchState({ selectedCountry });
  }

  @Action(GlobalizationSetGlobalizationInfo)
  setGlobalizationInfo(
    context: StateContext<GlobalizationStateModel>,
    { globalizationInfo: given }: GlobalizationSetGlobalizationInfo,
  ): void {
    const defaults = defaultGlobalizationInfo();
    // Numbers are written without any of theirs, but a page with a date would stay empty.
    const globalizationInfo = {
      ...(given ?? defaults),
      abbreviatedMonthNames: given?.abbreviatedMonthNames ?? defaults.abbreviatedMonthNames,
      shortDatePattern: given?.shortDatePattern ?? defaults.shortDatePattern,
      shortTimePattern: given?.shortTimePattern ?? defaults.shortTimePattern,
    };
    Globalization.GlobalizationInfo = globalizationInfo;
    context.patchState({ globalizationInfo });
  }

  /** Before the login nobody has told the participant's settings: the device's own, with built-in month names. */
  @Action(GlobalizationSetInitialGlobalizationInfo)
  setInitialGlobalizationInfo(context: StateContext<GlobalizationStateModel>): void {
    // All that the device could add is replaced here, so it is not asked: that takes long at every start.
    const globalizationInfo = {
      ...(context.getState().globalizationInfo ?? defaultGlobalizationInfo()),
      shortDatePattern: 'dd mmm yyyy',
      abbreviatedMonthNames: monthKeys.map((key) => this.translateService.instant(key) as string),
    };
    Globalization.GlobalizationInfo = globalizationInfo;
    context.patchState({ globalizationInfo });
  }

  private showMessages(context: StateContext<GlobalizationStateModel>, answer: CountriesAnswer): void {
    const { field, nonField } = ExceptionMessages.ExtractMessages(answer);
    if (field.length) {
      context.dispatch(new ExceptionsSendFieldMessages(field));
    }
    if (nonField.length) {
      context.dispatch(new ExceptionsSendNonFieldMessages(nonField));
    }
  }
}
