import { inject } from '@angular/core';
import type { ResolveFn } from '@angular/router';
import { Store } from '@ngxs/store';
import { catchError, of, throwError } from 'rxjs';
import { PreferencesFetchAvailablePreferences } from '@app/server/actions/preferences.actions';
import { requestOvertaken } from '@app/server/errors/silent-failures';
import { WebApiService } from '@app/server/web-api/web-api.service';
import { LoadingService } from '@app/interaction/loading/loading.service';
import { PrerequisitesPromptOutstandingPrerequisites } from '@app/store/prerequisites/prerequisites.actions';
import { TwoFaFetchTwoFaData } from '@app/store/two-fa/two-fa.actions';
import { BrandingState } from '@app/store/branding/branding.state';
import { ContactDataFetchContactDetails } from '@app/store/contact-data/contact-data.actions';
import { isOnboardingPending } from '@app/store/prerequisites/prerequisites.selectors';

/** What the overview asks for when it comes. */
const overviewCalls = [
  ['portfolioSummary', 'get'],
  ['planSummary', 'get'],
  ['sharePrice', 'vehicles'],
  ['communications', 'get'],
] as const;

/** The overview follows on the greeting unless onboarding does, so its answers are on their way while the greeting stands. */
export const OverviewAheadResolver: ResolveFn<void> = () => {
  const store = inject(Store);
  const webApi = inject(WebApiService);
  if (!store.selectSnapshot(BrandingState.getLoadingState) && !store.selectSnapshot(isOnboardingPending)) {
    overviewCalls.forEach(([controller, action]) => webApi.getAhead(controller, action));
  }
};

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
