import type { FilterSource } from '@app/interaction/filters/filters.types';

export class PlanEventsFetch {
  static readonly type = '[Plan Events] Fetch';
  constructor(public readonly id: string) {}
}

export class PlanEventsRefresh {
  static readonly type = '[Plan Events] Refresh';
}

export class PlanEventsAddPastEventsPage {
  static readonly type = '[Plan Events] Add Past Events Page';
}

export class PlanEventsResetPastEvents {
  static readonly type = '[Plan Events] Reset Past Events';
}

/** Hands the chips to the page that chooses among them. */
export class PlanEventsResetPastEventFilters {
  static readonly type = '[Plan Events] Reset Past Event Filters';
  constructor(public readonly source: FilterSource) {}
}

export class PlanEventsAddFutureEventsPage {
  static readonly type = '[Plan Events] Add Future Events Page';
}

export class PlanEventsResetFutureEvents {
  static readonly type = '[Plan Events] Reset Future Events';
}
