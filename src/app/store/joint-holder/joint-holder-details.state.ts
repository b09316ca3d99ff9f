import { inject, Injectable } from '@angular/core';
import { Action, Selector, State, type StateContext } from '@ngxs/store';
import type { Observable } from 'rxjs';
import { formatPersonName } from '@app/base/formatting';
import { loadInto, type LoadableModel } from '@app/server/errors/load-into';
import { WebApiService } from '@app/server/web-api/web-api.service';
import { ReloadableState } from '@app/interaction/loading/reloadable-state';

/** Who holds the shares together with the participant. */
export interface JointHolderRegistrationDetails {
  firstName?: string | null;
  lastName?: string | null;
  registrationType?: string | null;
  registrationTypeTooltip?: string | null;
  changeDetailsInstructions?: string | null;
  registrationAllowed?: boolean | null;
}

export class JointHolderFetchJointHolderDetails {
  static readonly type = '[Joint Holder] Fetch Joint Holder Details';
}

export interface JointHolderDetailsStateModel extends LoadableModel {
  details: JointHolderRegistrationDetails | null;
}

type JointHolderContext = StateContext<JointHolderDetailsStateModel>;

@State<JointHolderDetailsStateModel>({
  name: 'jointHolderDetails',
  defaults: { details: null, isLoading: false, failed: false },
})
@Injectable()
export class JointHolderDetailsState extends ReloadableState<JointHolderDetailsStateModel> {
  private readonly webApi = inject(WebApiService);

  @Selector()
  static getJointHolderDetails({ details }: JointHolderDetailsStateModel): JointHolderRegistrationDetails | null {
    return details;
  }

  @Selector()
  static getJointHolderFullName({ details }: JointHolderDetailsStateModel): string | null {
    return formatPersonName(details && { firstName: details.firstName, lastName: details.lastName });
  }

  @Selector()
  static isLoading(state: JointHolderDetailsStateModel): boolean {
    return state.isLoading;
  }

  @Selector()
  static getFailed(state: JointHolderDetailsStateModel): boolean {
    return state.failed;
  }

  @Action(JointHolderFetchJointHolderDetails)
  fetchJointHolderDetails(context: JointHolderContext): Observable<unknown> {
    return this.webApi
      .get<JointHolderRegistrationDetails | null>('jointHolderRegistration', 'get')
      .pipe(loadInto(this, context, (details) => ({ details }), { displayAlert: true, expects: false }));
  }

  protected loadAgain(context: JointHolderContext): Observable<unknown> {
    return context.dispatch(new JointHolderFetchJointHolderDetails());
  }
}
