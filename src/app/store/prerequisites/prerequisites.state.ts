import { inject, Injectable } from '@angular/core';
import { Action, Selector, State, StateContext, Store } from '@ngxs/store';
import { from, map, Observable, of, switchMap, tap } from 'rxjs';
import { PrerequisiteType, TriggerSource } from '@app/base/enums';
import { flexFormsPath } from '@app/base/helpers';
import { FeatureFlags } from '@app/base/settings/build-config';
import { Prerequisite, PrerequisitesSetBootPrerequisites } from '@app/server/actions/prerequisites.actions';
import { handleRequestErrors } from '@app/server/errors/handle-request-errors';
import { recogniseUnknownOutcome } from '@app/server/errors/unknown-outcome';
import { WebApiService } from '@app/server/web-api/web-api.service';
import { fadeUpPageTransition } from '@app/interaction/navigation/fade-up-page-transition';
import { NavigationService } from '@app/interaction/navigation/navigation.service';
import { PrerequisitesFetchPrerequisites, PrerequisitesPromptOutstandingPrerequisites } from './prerequisites.actions';
import { hasPrerequisitePending, PREREQUISITES_STATE } from './prerequisites.selectors';

export interface PrerequisitesStateModel {
  prerequisites: Prerequisite[];
}

type PrerequisitesContext = StateContext<PrerequisitesStateModel>;

/** What the participant still has to meet before the app is theirs to use. */
@State<PrerequisitesStateModel>({ name: PREREQUISITES_STATE, defaults: { prerequisites: [] } })
@Injectable()
export class PrerequisitesState {
  private readonly store = inject(Store);
  private readonly webApi = inject(WebApiService);
  private readonly navigationService = inject(NavigationService);

  @Selector()
  static getState(state: PrerequisitesStateModel): PrerequisitesStateModel {
    return state;
  }

  @Selector()
  static getPrerequisite({ prerequisites }: PrerequisitesStateModel): (type: string) => Prerequisite | undefined {
    return (type) => prerequisites.find((prerequisite) => prerequisite.type === type);
  }

  static readonly hasPrerequisitePending = hasPrerequisitePending;

  @Action(PrerequisitesSetBootPrerequisites)
  setBootPrerequisites(context: PrerequisitesContext, { payload }: PrerequisitesSetBootPrerequisites): void {
    context.setState({ prerequisites: payload ?? [] });
  }

  @Action(PrerequisitesFetchPrerequisites)
  fetchPrerequisites(context: PrerequisitesContext): Observable<unknown> {
    return this.webApi.get<{ entries?: Prerequisite[] }>('boot', 'prerequisites').pipe(
      // It follows the last agreement at once, and must not end the session before anybody has seen what became of that.
      recogniseUnknownOutcome(),
      handleRequestErrors(context),
      tap((answer) => context.setState({ prerequisites: answer.entries ?? [] })),
    );
  }

  @Action(PrerequisitesPromptOutstandingPrerequisites)
  promptOutstandingPrerequisites(context: PrerequisitesContext): Observable<unknown> {
    return context.dispatch(new PrerequisitesFetchPrerequisites()).pipe(
      map(() => this.outstandingTaxForm()),
      switchMap((form) => (form ? from(this.openTaxForm(form)) : of(undefined))),
    );
  }

  private outstandingTaxForm(): string | undefined {
    const isPending = (type: string) => this.store.selectSnapshot(PrerequisitesState.hasPrerequisitePending(type));
    if (isPending(PrerequisiteType.CRS_FATCA_TAX_FORM)) {
      return 'crsFatcaTaxForm';
    }
    return isPending(PrerequisiteType.US_TAX_FORM) && FeatureFlags.usTaxForms ? 'usTaxForms' : undefined;
  }

  /** The form ends where it was asked for, so that the next outstanding one can follow. */
  private openTaxForm(type: string): Promise<boolean> {
    return this.navigationService.navigateRoot(flexFormsPath(type), {
      replaceUrl: true,
      animated: true,
      animationDirection: 'back',
      animation: fadeUpPageTransition,
      queryParams: { id: null, type, source: TriggerSource.ONBOARDING, exitTo: '/final', args: null },
    });
  }
}
