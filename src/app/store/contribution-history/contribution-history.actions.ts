import type { ContributionColumns, ContributionRow } from '../plan-details/plan-details';

export class ContributionHistorySetSelectedPlanGroups {
  static readonly type = '[Contribution History] Set Selected Plan Groups';
  constructor(public readonly payload: string) {}
}

export class ContributionHistoryGetContributions {
  static readonly type = '[Contribution History] Get Contributions';
  constructor(public readonly planGroupId?: string | null) {}
}

export class ContributionHistorySelectContribution {
  static readonly type = '[Contribution History] Select Contribution';
  constructor(
    public readonly contribution: ContributionRow,
    public readonly contributionConfig?: ContributionColumns | null,
  ) {}
}
