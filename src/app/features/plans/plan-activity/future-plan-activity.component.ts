/*
 * Lists the upcoming events of a plan and adds further pages on request. The facade selects the
 * future part of the plan events state and dispatches the actions that change it; the component
 * adds whether another page exists. Opening the page resets the events first, since the store
 * outlives the component. A click on the button for more travels from the list to the facade, and
 * the longer list returns through the view state.
 */
import { ChangeDetectionStrategy, Component, computed, inject, Injectable } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { TranslatePipe } from '@ngx-translate/core';
import { createSelector, Store } from '@ngxs/store';
import { PlanDetailsState } from '@app/store/plan-details/plan-details.state';
import { PlanEventsAddFutureEventsPage, PlanEventsResetFutureEvents } from '@app/store/plan-events/plan-events.actions';
import { PlanEventsState } from '@app/store/plan-events/plan-events.state';
import { ContentTemplateComponent } from '@app/shared/page/templates/content-template.component';
import { HeaderTemplateComponent } from '@app/shared/page/templates/header-template.component';
import { PlanActivityListComponent } from './plan-activity-list.component';

/**
 * Loading and failure belong to the plan events state as a whole, while events and paging come
 * from its future part. noData follows from the displayed groups, so it is also true while nothing
 * has been loaded yet.
 */
const getViewState = createSelector(
  [PlanDetailsState.getPlanDetailsIndex, PlanEventsState.getState],
  (planIndex, { future, isLoading, failed }) => ({
    planIndex,
    displayedEventsByMonth: future.displayedEventGroups,
    planEventsPage: future.currentPageIndex,
    planEventsPageCount: future.totalPages,
    noData: !future.displayedEventGroups.length,
    pageLoading: isLoading,
    pageLoadingFailed: failed,
  }),
);

@Injectable({ providedIn: 'root' })
export class FuturePlanActivityFacade {
  private readonly store = inject(Store);

  readonly viewState$ = this.store.select(getViewState);

  /**
   * Carries no page number, so the next page is worked out where the action is handled.
   */
  addPageOfEvents(): void {
    this.store.dispatch(new PlanEventsAddFutureEventsPage());
  }

  resetEvents(): void {
    this.store.dispatch(new PlanEventsResetFutureEvents());
  }
}

/** What will happen in a plan, month by month. */
@Component({
  selector: 'tlm-future-plan-activity',
  imports: [
    ContentTemplateComponent,
    HeaderTemplateComponent,
    IonContent,
    IonHeader,
    PlanActivityListComponent,
    TranslatePipe,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @let view = viewState();
    <ion-header>
      <tlm-header-template pageTitle="planDetails.title.UpcomingEvents" [canGoBack]="true" [inverted]="true" />
    </ion-header>
    <ion-content>
      <tlm-content-template
        pageTitle="planDetails.title.UpcomingEvents"
        [viewState]="view"
        [inverted]="true"
        [skeletonSections]="5"
      >
        <tlm-plan-activity-list
          [eventGroups]="view.displayedEventsByMonth"
          [showGroupHeaders]="view.displayedEventsByMonth.length > 1"
          [hasMoreItems]="hasMoreItems()"
          [bigDate]="true"
          (tlmMoreEventsClick)="facade.addPageOfEvents()"
        />
        <p no-data-loaded>{{ 'planDetails.text.EmptyFilteredEvents' | translate }}</p>
      </tlm-content-template>
    </ion-content>
  `,
  host: { class: 'plan-page', '[class]': `'plan' + viewState().planIndex` },
})
export class FuturePlanActivityComponent {
  /**
   * Protected rather than private, because the template calls addPageOfEvents on it directly.
   */
  protected readonly facade = inject(FuturePlanActivityFacade);
  protected readonly viewState = toSignal(this.facade.viewState$, { requireSync: true });
  /**
   * The page index counts from zero. With three pages, index 0 and 1 leave more to show and index
   * 2 does not; with no pages, 0 < -1 is false as well.
   */
  protected readonly hasMoreItems = computed(
    () => this.viewState().planEventsPage < this.viewState().planEventsPageCount - 1,
  );

  constructor() {
    // The store keeps its state between visits, so without this the page would open with whatever
    // paging the last visit left.
    this.facade.resetEvents();
  }
}
