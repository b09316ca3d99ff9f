/*
 * Takes the whole view state of the plan page as one input and derives from it the footers of the
 * event lists and the list of plan groups. It loads nothing and changes nothing itself: clicks on
 * events, groups and contributions leave through the outputs for the parent to handle. The derived
 * values are computed signals, so they follow each new view state.
 */
import { ChangeDetectionStrategy, Component, computed, inject, input, output } from '@angular/core';
import { TranslatePipe, TranslateService } from '@ngx-translate/core';
import type { ActiveContribution } from '@app/store/plan-details/active-contributions';
import type { PlanGroupListItem } from '@app/store/plan-details/plan-details.state';
import type { PurchaseCycleEntry } from '@app/store/plan-details/purchase-cycles';
import { RECENT_EVENTS_DAYS, UPCOMING_EVENTS_DAYS } from '@app/store/plan-events/plan-events';
import { CalendarSheetComponent } from '@app/shared/page/calendar-sheet/calendar-sheet.component';
import { InnerHTMLDirective } from '@app/shared/page/html/inner-html.directive';
import { StaticBannersComponent } from '@app/shared/page/messages/static-banners.component';
import { ReplaceTagsPipe } from '@app/shared/page/pipes/replace-tags.pipe';
import { SliderWrapperComponent } from '@app/shared/page/slider/slider-wrapper.component';
import { TemplateListComponent } from '@app/shared/page/template-list/template-list.component';
import { TotalBreakdownComponent } from '@app/shared/page/total-breakdown/total-breakdown.component';
import { SharePriceWidgetComponent } from '@app/shared/share-price/share-price-widget.component';
import { ActiveContributionWidgetComponent } from './active-contribution-widget.component';
import { PlanActionWidgetComponent } from './plan-action-widget.component';
import { PlanModuleDiscountComponent } from './plan-module-discount.component';
import { PlanModuleTotalComponent } from './plan-module-total.component';
import type { PlanEventAction, PlanModuleViewState } from './plan-module.facade';
import { PurchaseCycleWidgetComponent } from './purchase-cycle-widget.component';

/** The top of the page of every plan that is not a pension plan. */
@Component({
  selector: 'tlm-generic-plan-section',
  imports: [
    ActiveContributionWidgetComponent,
    CalendarSheetComponent,
    InnerHTMLDirective,
    PlanActionWidgetComponent,
    PlanModuleDiscountComponent,
    PlanModuleTotalComponent,
    PurchaseCycleWidgetComponent,
    ReplaceTagsPipe,
    SharePriceWidgetComponent,
    SliderWrapperComponent,
    StaticBannersComponent,
    TemplateListComponent,
    TotalBreakdownComponent,
    TranslatePipe,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './generic-plan-section.component.html',
  styleUrl: './generic-plan-section.component.css',
})
export class GenericPlanSectionComponent {
  readonly viewState = input.required<PlanModuleViewState>();
  readonly tlmUpcomingEventsClick = output<void>();
  readonly tlmRecentEventsClick = output<void>();
  readonly tlmPlanEventClick = output<PlanEventAction>();
  readonly tlmPlanGroupClick = output<string>();
  /**
   * Carries either of two kinds of entry, so the receiver has to tell them apart before it uses
   * one.
   */
  readonly tlmContributionItemClick = output<ActiveContribution | PurchaseCycleEntry>();

  private readonly translateService = inject(TranslateService);

  /**
   * Next and Past become part of the translation key, so each side needs its own pair of texts,
   * for more items and for none.
   */
  protected readonly upcomingFooter = computed(() =>
    this.footerText('Next', this.viewState().upcomingEvents.length, UPCOMING_EVENTS_DAYS),
  );
  protected readonly recentFooter = computed(() =>
    this.footerText('Past', this.viewState().recentEvents.length, RECENT_EVENTS_DAYS),
  );
  /**
   * Goes through overrideSinglePlanGroup, so the titles here can differ from those in the view
   * state.
   */
  protected readonly planGroups = computed(() => overrideSinglePlanGroup(this.viewState().planGroups));

  /**
   * The count decides among three cases. With 3 events and a span of 30 days the text is the More
   * one with the arguments 2 and 30; with 0 events it is the No one with 30 alone.
   */
  private footerText(side: 'Next' | 'Past', count: number, days: number): string | null {
    // A single event leaves nothing more to announce, so there is no footer at all.
    if (count === 1) {
      return null;
    }
    // One is taken off the count, as the text speaks of the events beyond the first. The arguments
    // go by position: the days come second in the More text but first in the No text.
    return count > 1
      ? this.translateService.instant(`events.label.More${side}Items`, { args: [count - 1, days] })
      : this.translateService.instant(`events.label.No${side}Items`, { args: [days] });
  }
}

/** The total of the one group is that of the plan, which stands above. */
function overrideSinglePlanGroup(items: PlanGroupListItem[] | null): PlanGroupListItem[] | null {
  // The single item is rebuilt with only its id and a general title, which drops its other fields;
  // the id has to stay so that the group can still be told by it. Null, an empty list and longer
  // lists are returned as they are, and the view state is not modified.
  return items?.length === 1 ? [{ id: items[0].id, title: 'planDetails.label.ViewAllAllocations' }] : items;
}
