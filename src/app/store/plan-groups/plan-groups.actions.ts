import type { PlanGroup } from '../plan-details/plan-details';
import type { VestingViewType } from './plan-groups';

/** Comes with every plan that has been loaded. */
export class PlanGroupsLoad {
  static readonly type = '[Plan Groups] Load';
  constructor(public readonly payload: PlanGroup[]) {}
}

export class PlanGroupsSetSelected {
  static readonly type = '[Plan Groups] Set Selected';
  constructor(public readonly payload: string) {}
}

export class PlanGroupsSelectedLoadTotal {
  static readonly type = '[Plan Groups] Selected Load Total';
  constructor(public readonly payload?: PlanGroup) {}
}

export class PlanGroupsSelectedLoadVesting {
  static readonly type = '[Plan Groups] Selected Load Vesting';
  constructor(public readonly payload?: PlanGroup) {}
}

export class PlanGroupsSetSelectedVestingPeriod {
  static readonly type = '[Plan Groups] Set Selected Vesting Period';
  constructor(public readonly type: VestingViewType) {}
}
