/*
 * Reads the preferences by the name of their state and imports its model as a type only, so using
 * these selectors does not load the state's own code.
 */
import { createSelector, StateToken } from '@ngxs/store';
import type { Culture } from '@app/server/language/translate.actions';
import type { PreferencesStateModel } from './preferences.state';

export enum PreferenceModelState {
  UpToDate = 'UpToDate',
  Dirty = 'Dirty',
  IsLoading = 'IsLoading',
  Error = 'Error',
}

/** Missing until a session begins. */
const PREFERENCES_STATE = new StateToken<PreferencesStateModel | undefined>('preferences');

/** What the login reads of the preferences. */
export const getCompanyLanguages = createSelector(
  [PREFERENCES_STATE],
  (preferences): Culture[] => preferences?.companyLanguages ?? [],
);

/**
 * Also false while the state is missing, so nobody waits for preferences that are not being
 * fetched.
 */
export const arePreferencesLoading = createSelector(
  [PREFERENCES_STATE],
  (preferences) => preferences?.modelState === PreferenceModelState.IsLoading,
);
