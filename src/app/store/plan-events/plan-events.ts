import { AddDays, ToMonthYearString } from '@app/base/formatting';
import type { CalendarEvent } from '@app/interaction/display/calendar-event';
import { offerFilters, type OfferedFilters } from '@app/interaction/filters/build-filters';

export const RECENT_EVENTS_DAYS = 30;
export const UPCOMING_EVENTS_DAYS = 90;
export const PLAN_EVENTS_PAGE_SIZE = 24;

export const TimelineEventCategory = { AWARD: 'AWARD', ELECTION: 'ELECTION', TRANSACTION: 'TRANSACTION' } as const;

/** An event as the server sends it. */
export interface TimelineEvent {
  date: Date;
  title: string;
  description?: string | null;
  legacyEvent?: { eventType?: string | null; message?: string | null; numSort?: number | null } | null;
}

export interface PlanEvent extends CalendarEvent {
  id: string;
}

export interface PlanEventGroup {
  /** A translation key or a text, and the arguments of the translation. */
  title: readonly [text: string, args?: { args: unknown[] }];
  events: PlanEvent[];
}

/** Puts so many pages of events into groups. */
export type GroupEvents = (events: readonly PlanEvent[], pages: number) => PlanEventGroup[];

/** The past or the future events, of which the page shows a few at first. */
export interface PlanEventsPageModel extends OfferedFilters {
  allEvents: readonly PlanEvent[];
  filteredEvents: readonly PlanEvent[];
  displayedEventGroups: readonly PlanEventGroup[];
  /** From 0. */
  currentPageIndex: number;
  totalPages: number;
}

export function toPlanEvent({ date, title, description, legacyEvent }: TimelineEvent, position: number): PlanEvent {
  return {
    id: String(position),
    date,
    type: legacyEvent?.eventType,
    title,
    subtitle: legacyEvent?.message,
    description,
    secondSortValue: legacyEvent?.numSort,
  };
}

/** Without a date that can be read, an event is neither past nor still to come. */
export function hasDate({ date }: PlanEvent): boolean {
  return date instanceof Date;
}

/** The later event first; of the same time, the one with the smaller number. */
export function comparePlanEvents(one: PlanEvent, other: PlanEvent): number {
  return other.date.getTime() - one.date.getTime() || (one.secondSortValue ?? 0) - (other.secondSortValue ?? 0);
}

export function sortPastEvents(events: readonly PlanEvent[]): PlanEvent[] {
  return events.toSorted(comparePlanEvents);
}

export function sortFutureEvents(events: readonly PlanEvent[]): PlanEvent[] {
  return events.toSorted((one, other) => comparePlanEvents(other, one));
}

export function buildPlanEventsPageModel(events: readonly PlanEvent[], group: GroupEvents): PlanEventsPageModel {
  return {
    allEvents: events,
    ...firstPage(events, group),
    ...offerFilters(
      events.map(({ id, title, date }) => ({ type: title, year: String(date.getFullYear()), id })),
      'YEAR',
      'TYPE',
    ),
  };
}

/** What is shown of a list before more of it is asked for. */
export function firstPage(
  events: readonly PlanEvent[],
  group: GroupEvents,
): Pick<PlanEventsPageModel, 'filteredEvents' | 'displayedEventGroups' | 'currentPageIndex' | 'totalPages'> {
  return {
    filteredEvents: events,
    displayedEventGroups: group(events, 1),
    currentPageIndex: 0,
    totalPages: Math.ceil(events.length / PLAN_EVENTS_PAGE_SIZE),
  };
}

export function groupEventsByAge(events: readonly PlanEvent[], pages: number): PlanEventGroup[] {
  const boundary = AddDays(new Date(), -RECENT_EVENTS_DAYS);
  return groupEvents(events, pages, ({ date }) =>
    date > boundary ? ['events.label.RecentEvents', { args: [RECENT_EVENTS_DAYS] }] : ['events.label.OlderEvents'],
  );
}

export function groupEventsByMonth(events: readonly PlanEvent[], pages: number): PlanEventGroup[] {
  return groupEvents(events, pages, ({ date }) => [ToMonthYearString(date)]);
}

function groupEvents(
  events: readonly PlanEvent[],
  pages: number,
  titleOf: (event: PlanEvent) => PlanEventGroup['title'],
): PlanEventGroup[] {
  const groups = new Map<string, PlanEventGroup>();
  for (const event of events.slice(0, pages * PLAN_EVENTS_PAGE_SIZE)) {
    const title = titleOf(event);
    const group = groups.get(title[0]);
    if (group) {
      group.events.push(event);
    } else {
      groups.set(title[0], { title, events: [event] });
    }
  }
  return [...groups.values()];
}
