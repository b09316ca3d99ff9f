/*
 * Fetches the participant's identifiers and keeps them together with the flags for loading and
 * failure. Only fetchNpiDetail calls the server; refreshing and loading again both dispatch its
 * action. The selectors then serve the page from what loadInto has put into the state.
 */
import { inject, Injectable } from '@angular/core';
import { Action, Selector, State, type StateContext } from '@ngxs/store';
import type { Observable } from 'rxjs';
import { loadInto, type LoadableModel } from '@app/server/errors/load-into';
import { WebApiService } from '@app/server/web-api/web-api.service';
import { ReloadableState } from '@app/interaction/loading/reloadable-state';
import { toUserNpiDetails, type UserNpiDetails } from './npi-details';
import { NpiDetailsFetchNpiDetail, NpiDetailsRefreshNpiDetail } from './npi-details.actions';

export interface NpiUserDetailsStateModel extends LoadableModel {
  userDetails: UserNpiDetails | null;
  /** They were fetched before, so that something shows them. */
  isLoaded: boolean;
}

type NpiUserDetailsContext = StateContext<NpiUserDetailsStateModel>;

/** The participant's identifiers as the platform holds them. */
@State<NpiUserDetailsStateModel>({
  name: 'npiUserDetails',
  defaults: { userDetails: null, isLoading: false, isLoaded: false, failed: false },
})
@Injectable()
export class NpiUserDetailsState extends ReloadableState<NpiUserDetailsStateModel> {
  private readonly webApi = inject(WebApiService);

  /** What the server lists but the participant does not hold is left out. */
  @Selector()
  static getUserDetails({ userDetails }: NpiUserDetailsStateModel): UserNpiDetails | null {
    // Only an explicit false drops a citizenship; one without the mark stays. The filter works on
    // a copy, so the state keeps the server's whole list. Before the first answer the result is
    // null.
    return (
      userDetails && {
        ...userDetails,
        citizenships: userDetails.citizenships.filter(({ selected }) => selected !== false),
      }
    );
  }

  @Selector()
  static isLoading(state: NpiUserDetailsStateModel): boolean {
    return state.isLoading;
  }

  @Selector()
  static getFailed(state: NpiUserDetailsStateModel): boolean {
    return state.failed;
  }

  @Action(NpiDetailsFetchNpiDetail)
  fetchNpiDetail(context: NpiUserDetailsContext): Observable<unknown> {
    // An answer without details is stored as null, yet isLoaded becomes true. So isLoaded, and not
    // userDetails, tells whether a fetch has succeeded.
    return this.webApi
      .get<{ userNpiDetails?: UserNpiDetails | null } | null>('naturalPersonIdentifier', 'get')
      .pipe(
        loadInto(
          this,
          context,
          (answer) => ({ userDetails: toUserNpiDetails(answer?.userNpiDetails), isLoaded: true }),
          { displayAlert: true, expects: false },
        ),
      );
  }

  @Action(NpiDetailsRefreshNpiDetail)
  refreshNpiDetail(context: NpiUserDetailsContext): Observable<unknown> | void {
    // Before the first successful fetch this does nothing, which spares a request for data that
    // nobody has looked at. Afterwards the returned observable keeps the refresh open until the
    // fetch is done.
    return context.getState().isLoaded ? context.dispatch(new NpiDetailsFetchNpiDetail()) : undefined;
  }

  /**
   * Dispatches instead of calling fetchNpiDetail, so that a repeated load passes through the store
   * like the first one.
   */
  protected loadAgain(context: NpiUserDetailsContext): Observable<unknown> {
    return context.dispatch(new NpiDetailsFetchNpiDetail());
  }
}
