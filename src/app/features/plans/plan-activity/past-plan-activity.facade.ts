/*
 * Gives the past events page its view state, its actions and a stream that tells when filters have
 * been applied. The state joins the plan's index with the past part of the plan events; the page
 * reacts to changes there instead of waiting for a dispatch to return.
 */
import { inject, Injectable } from '@angular/core';
import { Actions, createSelector, ofActionSuccessful, Store } from '@ngxs/store';
import { FiltersApplyFilterResults } from '@app/interaction/filters/filters.actions';
import { FilterSource } from '@app/interaction/filters/filters.types';
import { PlanDetailsState } from '@app/store/plan-details/plan-details.state';
import {
  PlanEventsAddPastEventsPage,
  PlanEventsResetPastEventFilters,
  PlanEventsResetPastEvents,
} from '@app/store/plan-events/plan-events.actions';
import { PlanEventsState } from '@app/store/plan-events/plan-events.state';

/**
 * The count of filters is derived anew from their isSelected flags, so two selected out of five
 * give 2. A count of 0 is what allows the hint about filters.
 */
const getViewState = createSelector(
  [PlanDetailsState.getPlanDetailsIndex, PlanEventsState.getState],
  (planIndex, { past, isLoading, failed }) => ({
    planIndex,
    filteredEvents: past.filteredEvents,
    displayedEventsByAge: past.displayedEventGroups,
    planEventsPage: past.currentPageIndex,
    planEventsPageCount: past.totalPages,
    selectedFiltersCount: past.filters.filter(({ isSelected }) => isSelected).length,
    showFilters: past.showFilters,
    noData: !past.displayedEventGroups.length,
    pageLoading: isLoading,
    pageLoadingFailed: failed,
  }),
);

/** What happened in the open plan. */
@Injectable({ providedIn: 'root' })
export class PastPlanActivityFacade {
  private readonly store = inject(Store);

  readonly viewState$ = this.store.select(getViewState);
  /**
   * Emits the action itself after its handler has succeeded, so subscribers can read its payload.
   * It covers every filter source, and the page picks its own.
   */
  readonly successOfApplyFilterResults$ = inject(Actions).pipe(ofActionSuccessful(FiltersApplyFilterResults));

  addPageOfEvents(): void {
    this.store.dispatch(new PlanEventsAddPastEventsPage());
  }

  resetEvents(): void {
    this.store.dispatch(new PlanEventsResetPastEvents());
  }

  resetEventFilters(): void {
    // Names the same source by which the page recognises its own filter results.
    this.store.dispatch(new PlanEventsResetPastEventFilters(FilterSource.PLAN_PAST_EVENTS));
  }
}
