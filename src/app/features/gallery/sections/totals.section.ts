/*
 * Shows totals split into parts, calendar sheets with and without an event, and a short list that
 * can be expanded. The data is fixed; the only state is a count of taps, which the first calendar
 * sheet and the list both raise through `tap()`. The same groups and the same event are passed to
 * several components, to compare how each variant displays them.
 */
import { ChangeDetectionStrategy, Component, signal } from '@angular/core';
import type { BreakdownDataGroup } from '@app/interaction/display/breakdown-data';
import type { CalendarEvent } from '@app/interaction/display/calendar-event';
import { CalendarSheetComponent } from '@app/shared/page/calendar-sheet/calendar-sheet.component';
import { TemplateListComponent } from '@app/shared/page/template-list/template-list.component';
import { TotalBreakdownComponent } from '@app/shared/page/total-breakdown/total-breakdown.component';
import { TotalQuantityComponent } from '@app/shared/page/total-breakdown/total-quantity.component';
import { francs } from './table-rows';

/**
 * The percentages fit the amounts: 71901 of 184172.5 is about 39, which leaves 61. The shares add
 * up to 554 + 316 = 870, the number that the template gives to the total quantity.
 */
const byValue: BreakdownDataGroup = {
  toggleButtonLabel: 'By value',
  selected: true,
  breakdownDataEntries: [
    { title: 'Available', subtitle: '554 shares', value: francs(71901), cssClass: 'available-0', volumePct: 39 },
    { title: 'Locked', subtitle: '316 shares', value: francs(112271.5), cssClass: 'locked-0', volumePct: 61 },
  ],
};
/**
 * Values fall from 3000 for Shares to 0 for Cash, so the last entry shows an empty part. The
 * percentages are written by hand in the order of the titles and add up to 100; they are not
 * worked out from the values, so a further title needs a number there too. The class counts from 1
 * where the index counts from 0.
 */
const byType: BreakdownDataGroup = {
  toggleButtonLabel: 'By type',
  breakdownDataEntries: ['Shares', 'Units', 'Options', 'Cash'].map((title, index) => ({
    title,
    value: francs(1000 * (3 - index)),
    cssClass: `plan1-group4-entry${index + 1}`,
    volumePct: [50, 30, 20, 0][index],
  })),
};

@Component({
  selector: 'tlm-totals-section',
  imports: [CalendarSheetComponent, TemplateListComponent, TotalBreakdownComponent, TotalQuantityComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <h2 class="group-title">Breakdown</h2>
    <tlm-total-breakdown [breakdownDataGroups]="[byValue]" />
    <tlm-total-breakdown [compact]="true" [breakdownDataGroups]="groups" />
    <p class="P2"><tlm-total-quantity [units]="['870 shares', '1240 options']" /></p>
    <h2 class="group-title">Events</h2>
    <p class="P2" role="status">{{ taps() }} taps</p>
    <tlm-calendar-sheet
      headerText="Next event"
      footerText="2 more events"
      [event]="event"
      [detail]="true"
      (tlmClick)="tap()"
    />
    <tlm-calendar-sheet [event]="event" [bigDate]="false" />
    <div class="plan1"><tlm-calendar-sheet headerText="Last event" [event]="event" [inverted]="true" /></div>
    <tlm-calendar-sheet headerText="Next event" footerText="Nothing is planned" />
    <tlm-calendar-sheet [loadingFailed]="true" />
    <h2 class="group-title">Short list</h2>
    <tlm-template-list [list]="records" [compactSize]="2" [clickable]="true" (tlmClick)="tap()" />
  `,
  styles: `
    tlm-total-breakdown,
    tlm-calendar-sheet {
      margin-block-end: 12px;
    }
  `,
})
export class TotalsSection {
  protected readonly byValue = byValue;
  /**
   * With two groups there is something to switch between. `byValue` is the one marked as selected
   * and is the same object as in the single breakdown above it.
   */
  protected readonly groups = [byValue, byType];
  protected readonly taps = signal(0);
  /**
   * Three sheets show this event; the other two go without one, as nothing planned and as failed.
   * Month 2 is March, and the time is 9:30 in the browser's own time zone.
   */
  protected readonly event: CalendarEvent = {
    date: new Date(2026, 2, 1, 9, 30),
    type: 'ALLOCATION',
    title: 'Restricted Stock Units',
    subtitle: '397 units vest',
    description:
      'On this day the next part of your units turns into shares. You may sell them at once or keep them. ' +
      'Taxes are withheld by selling as many shares as needed, unless you have chosen to pay them yourself. ' +
      'The shares will appear under "Available" on the following working day.',
  };
  /**
   * The index doubles as the month, which gives the 25th of January to May 2025. Only the first
   * record, where the index is 0 and so falsy, has details. Five records against a `compactSize`
   * of 2 leave some to be expanded.
   */
  protected readonly records = Array.from({ length: 5 }, (_, index) => ({
    icon: 'calendar-outline',
    title: `Contribution ${index + 1}`,
    titleValue: francs(500),
    value: new Date(2025, index, 25),
    details: index ? [] : [{ label: 'Company match', value: francs(125) }],
  }));

  protected tap(): void {
    this.taps.update((taps) => taps + 1);
  }
}
