/*
 * Shows past events page by page, opens the filter modal and once recommends filters to a user who
 * scrolls far without any. The facade supplies the state and the actions, and the component
 * derives paging and the counts of results from it. When filters for this list have been applied,
 * the content scrolls back to the top. The scroll handler and a short timer lead to the toast, and
 * a tap on that opens the same modal as the page does.
 */
import { ChangeDetectionStrategy, Component, computed, DestroyRef, inject, viewChild } from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { TranslatePipe } from '@ngx-translate/core';
import { filter } from 'rxjs';
import { FilterSource } from '@app/interaction/filters/filters.types';
import { ModalService } from '@app/interaction/modal/modal.service';
import { ToastService } from '@app/interaction/toast/toast.service';
import { PLAN_EVENTS_PAGE_SIZE } from '@app/store/plan-events/plan-events';
import { ButtonComponent } from '@app/shared/page/button/button.component';
import { ContentTemplateComponent } from '@app/shared/page/templates/content-template.component';
import { HeaderTemplateComponent } from '@app/shared/page/templates/header-template.component';
import { PastPlanActivityFacade } from './past-plan-activity.facade';
import { PlanActivityListComponent } from './plan-activity-list.component';

/** Whoever has come to this page of events is looking for one. */
const pageOfHint = 2;
/**
 * Milliseconds between the scroll that triggers the hint and the toast.
 */
const hintDelay = 500;
const hintTime = 5000;

/** What happened in a plan, the latest first, in pages and by filters. */
@Component({
  selector: 'tlm-past-plan-activity',
  imports: [
    ButtonComponent,
    ContentTemplateComponent,
    HeaderTemplateComponent,
    IonContent,
    IonHeader,
    PlanActivityListComponent,
    TranslatePipe,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './past-plan-activity.component.html',
  styles: `
    .P1 {
      margin-block: -16px 16px;
      color: var(--on-dark-muted);
    }
  `,
  host: { class: 'plan-page', '[class]': `'plan' + viewState().planIndex` },
})
export class PastPlanActivityComponent {
  private readonly facade = inject(PastPlanActivityFacade);
  private readonly modalService = inject(ModalService);
  private readonly toastService = inject(ToastService);
  private readonly destroyRef = inject(DestroyRef);
  private readonly content = viewChild(IonContent);
  /**
   * Lasts as long as this component, so the hint can come again on a later visit.
   */
  private filtersToastCalled = false;

  protected readonly viewState = toSignal(this.facade.viewState$, { requireSync: true });
  protected readonly hasMoreItems = computed(
    () => this.viewState().planEventsPage < this.viewState().planEventsPageCount - 1,
  );
  protected readonly filteredResultsArgs = computed(() => {
    const { filteredEvents, planEventsPage } = this.viewState();
    // The last page may not be full, hence the minimum. If a page held 10 events, index 1 with 14
    // events would give min(20, 14), which is 14. The total comes first in args and the shown
    // count second, so texts using them depend on that order.
    const shown = Math.min((planEventsPage + 1) * PLAN_EVENTS_PAGE_SIZE, filteredEvents.length);
    return { args: [filteredEvents.length, shown] };
  });

  constructor() {
    this.facade.resetEvents();
    // The action is shared by all filter sources, so results for other lists are left out by their
    // source. The content query has no value until the view exists, which the optional call allows
    // for.
    this.facade.successOfApplyFilterResults$
      .pipe(
        filter(({ payload }) => payload.source === FilterSource.PLAN_PAST_EVENTS),
        takeUntilDestroyed(),
      )
      .subscribe(() => void this.content()?.scrollToTop());
  }

  protected onMoreEventsClick(): void {
    this.facade.addPageOfEvents();
  }

  protected openFilterModal(): void {
    // Filters are reset before the modal opens, so this order decides what state it starts from.
    this.facade.resetEventFilters();
    void this.modalService.openModalPage({
      page: 'Filters',
      mode: 'card',
      componentProps: {
        filterModalTitle: 'planDetails.title.FilterEvents',
        filterTitles: { YEAR: 'planDetails.label.EventYear', TYPE: 'planDetails.label.EventType' },
      },
    });
  }

  protected onContentScroll(): void {
    const { planEventsPage, selectedFiltersCount } = this.viewState();
    // The index counts from zero, so the hint is due on the third page, and only while no filter
    // is selected.
    if (!this.filtersToastCalled && planEventsPage === pageOfHint && !selectedFiltersCount) {
      // Set before the timer starts, because scroll events keep coming during the delay and each
      // would otherwise start a timer of its own.
      this.filtersToastCalled = true;
      setTimeout(() => this.showFiltersToast(), hintDelay);
    }
  }

  private showFiltersToast(): void {
    // The user may have left the page during the delay, and the timer is not cancelled on
    // destruction.
    if (this.destroyRef.destroyed) {
      return;
    }
    void this.toastService.presentToast({
      header: 'planDetails.title.FiltersRecommended',
      message: 'planDetails.text.FiltersRecommended',
      icon: 'bulb',
      iconCategory: 'warning',
      position: 'bottom',
      inverted: true,
      tabBarVisible: true,
      timeout: hintTime,
      dismissible: true,
      onToastClick: () => this.openFilterModal(),
    });
  }
}
