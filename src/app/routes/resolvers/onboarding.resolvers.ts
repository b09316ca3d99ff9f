import { inject } from '@angular/core';
import type { ResolveFn } from '@angular/router';
import { Store } from '@ngxs/store';
import { catchError, of, throwError } from 'rxjs';
import { PreferencesFetchAvailablePreferences } from '@app/server/actions/preferences.actions';
import { PrerequisitesPromptOutstandingPrerequisites } from '@app/server/actions/prerequisites.actions';
import { TwoFaFetchTwoFaData } from '@app/server/actions/two-fa.actions';
import { requestOvertaken } from '@app/server/errors/silent-failures';
import { ContactDataFetchContactDetails } from '@app/store/contact-data/contact-data.actions';
import { LoadingService } from '@app/ui/loading/loading.service';

export const ContactDataResolver = fetchBy(
  () => new ContactDataFetchContactDetails({ isOnboarding: true, logOutOnError: true }),
);

export const PreferencesResolver = fetchBy(() => new PreferencesFetchAvailablePreferences(true));

export const SecurityDataResolver = fetchBy(() => new TwoFaFetchTwoFaData());

/** Asks again what is still wanted of the participant after onboarding. */
export const PendingPrerequisitesResolver: ResolveFn<void> = () =>
  inject(LoadingService).dispatch(new PrerequisitesPromptOutstandingPrerequisites());

/** A request that a newer one has replaced lets the page open all the same. */
function fetchBy(action: () => object): ResolveFn<void> {
  return () =>
    inject(Store)
      .dispatch(action())
      .pipe(catchError((error) => (error === requestOvertaken ? of(undefined) : throwError(() => error))));
}
