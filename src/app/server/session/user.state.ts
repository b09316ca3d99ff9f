/*
 * Keeps the participant, the company and the formatting locale that the boot answer brings, and
 * hands them out through selectors. An update of the user stores everything but the locale and
 * passes that on in an action of its own. That second action also serves a change of preference
 * alone; it keeps three places in step: Globalization, this state and the participant's account.
 */
import { Injectable, inject } from '@angular/core';
import { Action, Selector, State, StateContext, Store } from '@ngxs/store';
import type { Observable } from 'rxjs';
import { Globalization } from '@app/base/formatting';
import { AccountsSetFormattingLocaleForUser, getAccountForUser } from '../actions/auth.actions';
import {
  BootParticipant,
  BootUser,
  UserUpdateFormattingPreference,
  UserUpdateFPCForUser,
  UserUpdateUser,
} from './user.actions';

/**
 * The formatting locale is taken out and declared again because the boot answer may lack it, while
 * the state always has one.
 */
export interface UserStateModel extends Required<Omit<BootUser, 'formattingLocale'>> {
  /** Locale of long dates and of the date picker. */
  formattingLocale: string;
  companyNumber: unknown;
}

/**
 * Used at the start and whenever no preference is given.
 */
const defaultLocale = 'en-GB';

/** The signed-in participant and the company. */
@State<UserStateModel>({
  name: 'user',
  defaults: {
    companyId: '',
    companyShortId: '',
    companyName: '',
    admin: null,
    formattingLocale: defaultLocale,
    translationLocale: '',
    oldPasswordRequired: false,
    fpc: '',
    participant: null,
    reportingCurrency: null,
    surveyGroup: null,
    companyCss: null,
    companyNumber: null,
  },
})
@Injectable()
export class UserState {
  private readonly store = inject(Store);

  @Selector()
  static getState(state: UserStateModel): UserStateModel {
    return state;
  }

  @Selector()
  static getParticipant(state: UserStateModel): BootParticipant | null {
    return state.participant;
  }

  @Selector()
  static getReportingCurrency(state: UserStateModel): unknown {
    return state.reportingCurrency;
  }

  @Selector()
  static getFormattingLocale(state: UserStateModel): string {
    return state.formattingLocale;
  }

  /** The date picker knows no locales of three parts. */
  @Selector()
  static getBrowserSupportedFormattingLocale(state: UserStateModel): string {
    // For example, sr-Latn-RS becomes sr-Latn, while en-GB has two parts and stays whole.
    return state.formattingLocale.split('-').slice(0, 2).join('-');
  }

  @Selector()
  static getUserSecret(state: UserStateModel): string {
    return state.fpc;
  }

  @Selector()
  static getUnmaskedParticipantFullName({ participant }: UserStateModel): string | null {
    // The loose comparison drops both null and undefined but keeps an empty text.
    const names = [participant?.firstName?.value, participant?.lastName?.value].filter((name) => name != null);
    // Null means that neither name is known. Trimming removes the space that an empty name leaves:
    // 'Ada' and '' give 'Ada'.
    return names.length ? names.join(' ').trim() : null;
  }

  @Action(UserUpdateUser)
  updateUser(context: StateContext<UserStateModel>, { payload }: UserUpdateUser): Observable<void> {
    // The locale is split off since it may be missing and has to reach more than this state.
    const { formattingLocale, ...user } = payload;
    context.patchState({
      companyId: user.companyId,
      companyShortId: user.companyShortId,
      companyName: user.companyName,
      participant: user.participant,
      admin: user.admin,
      translationLocale: user.translationLocale,
      reportingCurrency: user.reportingCurrency,
      oldPasswordRequired: user.oldPasswordRequired,
      fpc: user.fpc,
      surveyGroup: user.surveyGroup,
      companyCss: user.companyCss,
    });
    // Returned so that the update counts as done only when the locale has been handled too.
    return context.dispatch(new UserUpdateFormattingPreference(formattingLocale));
  }

  @Action(UserUpdateFormattingPreference)
  updateFormattingPreference(
    context: StateContext<UserStateModel>,
    { payload }: UserUpdateFormattingPreference,
  ): Observable<void> {
    // An empty text is not replaced; only null and undefined lead to the default.
    const formattingLocale = payload ?? defaultLocale;
    // Set before the state changes, so that whatever reacts to the new state already formats with
    // the new locale.
    Globalization.formattingLocale = formattingLocale;
    context.patchState({ formattingLocale });
    const account = this.store.selectSnapshot(getAccountForUser);
    // The account may be missing; the action then goes out without a user id.
    return context.dispatch(new AccountsSetFormattingLocaleForUser(account?.userId, formattingLocale));
  }

  @Action(UserUpdateFPCForUser)
  updateFpc(context: StateContext<UserStateModel>, { payload }: UserUpdateFPCForUser): void {
    // Replaces the secret alone and leaves the rest of the user as it is.
    context.patchState({ fpc: payload });
  }
}
