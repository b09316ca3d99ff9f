/*
 * Draws groups of plan events as long lists and offers a button for more. It holds no state of its
 * own: the owner passes in the groups and whether more exist, hears of a click through the output,
 * and hands back a longer list. One shared template renders the entries of all groups.
 */
import { ChangeDetectionStrategy, Component, input, output } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import type { PlanEventGroup } from '@app/store/plan-events/plan-events';
import { AnimationDirective } from '@app/shared/page/animations/animation.directive';
import { ButtonComponent } from '@app/shared/page/button/button.component';
import { CalendarSheetComponent } from '@app/shared/page/calendar-sheet/calendar-sheet.component';
import { LongListComponent } from '@app/shared/page/long-list/long-list.component';

/** Events of a plan in groups, with a button for more of them. */
@Component({
  selector: 'tlm-plan-activity-list',
  imports: [AnimationDirective, ButtonComponent, CalendarSheetComponent, LongListComponent, TranslatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @for (group of eventGroups(); track group.title[0]) {
      @if (showGroupHeaders()) {
        <h2 class="section-title">{{ group.title[0] | translate: group.title[1] }}</h2>
      }
      <tlm-long-list [items]="group.events" [itemTemplate]="sheet" [rowHeight]="bigDate() ? 108 : 86" />
    }
    <ng-template #sheet let-event>
      <tlm-calendar-sheet [event]="event" [bigDate]="bigDate()" [inverted]="inverted()" />
    </ng-template>
    @if (hasMoreItems()) {
      <tlm-button
        class="more"
        tlmAnimation="fade"
        kind="worker"
        icon="chevron-down"
        iconSlot="start"
        [inverted]="true"
        (tlmClick)="tlmMoreEventsClick.emit()"
        >{{ 'global.button.More' | translate }}</tlm-button
      >
    }
  `,
  styles: `
    :host {
      display: block;
    }
    .section-title:first-child {
      margin-block-start: 0;
    }
    /* With the space that the last entry above brings, the same as anywhere. */
    tlm-long-list + .section-title {
      margin-block-start: 20px;
    }
    tlm-calendar-sheet {
      padding-block-end: 12px;
    }
    tlm-button.more {
      display: grid;
      justify-content: stretch;
    }
  `,
})
export class PlanActivityListComponent {
  /**
   * Each group's title is a pair: a translation key and the parameters for it. An empty list draws
   * no groups.
   */
  readonly eventGroups = input<readonly PlanEventGroup[]>([]);
  readonly showGroupHeaders = input(false);
  /**
   * Worked out by the owner from its page index; the button exists only while this is true.
   */
  readonly hasMoreItems = input(false);
  /**
   * Changes the calendar sheet and also the row height given to the long list, 108 instead of 86,
   * so the two have to stay in step.
   */
  readonly bigDate = input(false);
  /**
   * Reaches the calendar sheets only; the button is inverted regardless.
   */
  readonly inverted = input(false);
  readonly tlmMoreEventsClick = output<void>();
}
