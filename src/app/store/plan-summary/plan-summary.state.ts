/*
 * Keeps the participant's plans in the store together with the flags for loading and failure. A
 * fetch sends its answer through loadInto, which gets a mapping from the body to the plans, and
 * the selectors derive their views from what is stored. A reload dispatches the same action, so it
 * takes the same path as a first fetch.
 */
import { inject, Injectable } from '@angular/core';
import { Action, Selector, State, type StateContext } from '@ngxs/store';
import type { Observable } from 'rxjs';
import { ArchiveStatus } from '@app/base/enums';
import { loadInto, type LoadableModel } from '@app/server/errors/load-into';
import { WebApiService } from '@app/server/web-api/web-api.service';
import { ReloadableState } from '@app/interaction/loading/reloadable-state';
import type { PlanSummary } from './plan-summary';
import { PlanSummaryFetch } from './plan-summary.actions';

export interface PlanSummaryStateModel extends LoadableModel {
  plans: PlanSummary[];
}

type PlanSummaryContext = StateContext<PlanSummaryStateModel>;

/** The participant's plans, each with what it is worth. */
@State<PlanSummaryStateModel>({ name: 'planSummary', defaults: { plans: [], isLoading: false, failed: false } })
@Injectable()
export class PlanSummaryState extends ReloadableState<PlanSummaryStateModel> {
  private readonly webApi = inject(WebApiService);

  @Selector()
  static getActivePlanSummaries({ plans }: PlanSummaryStateModel): PlanSummary[] {
    // A plan whose archiveStatus is null or absent counts as active, as does a partially archived
    // one.
    return plans.filter(({ archiveStatus }) => archiveStatus !== ArchiveStatus.FULLY_ARCHIVED);
  }

  @Selector()
  static getPlanSummary({ plans }: PlanSummaryStateModel): (id: string) => PlanSummary | undefined {
    // Searches all plans, archived ones included, and gives undefined for an unknown id. Returning
    // a function lets one selector serve every id.
    return (id) => plans.find((plan) => plan.id === id);
  }

  @Selector()
  static isLoading(state: PlanSummaryStateModel): boolean {
    return state.isLoading;
  }

  @Selector()
  static getFailed(state: PlanSummaryStateModel): boolean {
    return state.failed;
  }

  @Action(PlanSummaryFetch)
  fetchPlanSummary(context: PlanSummaryContext): Observable<unknown> {
    // Entries that are null or absent become an empty list, so the selectors can rely on an array.
    return this.webApi
      .get<{ entries?: PlanSummary[] | null }>('planSummary', 'get')
      .pipe(loadInto(this, context, ({ entries }) => ({ plans: entries ?? [] })));
  }

  protected loadAgain(context: PlanSummaryContext): Observable<unknown> {
    return context.dispatch(new PlanSummaryFetch());
  }
}
