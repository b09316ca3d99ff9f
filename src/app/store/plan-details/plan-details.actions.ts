import type { PlanPerformanceType } from '@app/base/enums';
import type { DateRange } from '@app/base/types';

export class PlanDetailsFetch {
  static readonly type = '[Plan Details] Fetch';
  constructor(public readonly id: string) {}
}

/** Dispatched by whatever changes the participant's holdings or how they are shown. */
export class PlanDetailsRefresh {
  static readonly type = '[Plan Details] Refresh';
}

export class PlanDetailsSetIndex {
  static readonly type = '[Plan Details] Set Index';
  constructor(public readonly index: number) {}
}

export class PlanDetailsSetPerformanceRangeType {
  static readonly type = '[Plan Details] Set Performance Range Type';
  constructor(
    public readonly type: PlanPerformanceType,
    public readonly range: DateRange | null,
  ) {}
}
