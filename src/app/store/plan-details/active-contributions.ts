import { PlanType, VestingPeriodType } from '@app/base/enums';
import type { Quantity, Value } from '@app/base/types';
import {
  valueOfTotal,
  type ContributionColumns,
  type ContributionRow,
  type PlanGroup,
  type PlanVehicleEntry,
  type ProductContribution,
} from './plan-details';

/** Whether a contribution arrangement runs or is over. */
export const ContributionStatus = { ACTIVE: 'ACTIVE', HISTORY: 'HISTORY' } as const;
export type ContributionStatus = keyof typeof ContributionStatus;

type Amount = Value | Quantity | null;

/** What the participant pays into one group of a plan. */
export interface ActiveContribution {
  planGroupId?: string | null;
  planGroupName?: string | null;
  vestingPeriod?: VestingPeriodType | null;
  matchedContributions: Amount;
  purchaseResidual: Amount;
  productContribution: ProductContribution;
  participantContributionHistory: ContributionRow[];
  participantContributionHistoryConfig?: ContributionColumns | null;
  planInformation: PlanGroup['info'];
  participantPlanClosed: boolean;
  /** The contributions are made at a regular interval. */
  participantShowContributionsMade: boolean;
  subTitle?: string | null;
  /** None for plans that do not save towards a purchase. */
  status: ContributionStatus | null;
  participantContributionsNoneMade: boolean;
  participantContributionsOnTrack: boolean;
  participantContributionsAllMade: boolean;
  participantContributionsMissed: boolean;
  participantContributions: Amount;
  showContributionDetails: boolean;
}

const savingsCategories: readonly unknown[] = [PlanType.SIP, PlanType.ESPP, PlanType.IE_APSS, PlanType.US_423];

export function isPurchaseCycleEntry({ vestingPeriod }: PlanVehicleEntry): boolean {
  return vestingPeriod === VestingPeriodType.AWAITING_INVESTMENT || vestingPeriod === VestingPeriodType.PURCHASE_CYCLES;
}

export function buildActiveContributions(groups: readonly PlanGroup[], category?: string | null): ActiveContribution[] {
  const isSavingsPlan = savingsCategories.includes(category);
  const contributions = groups
    .filter(({ archived }) => !archived)
    .flatMap((group) =>
      (group.entries ?? [])
        .filter(isSavingsPlan ? isPurchaseCycleEntry : isContributedTo)
        .map((entry) => toActiveContribution(group, entry, isSavingsPlan)),
    );
  return contributions.length > 1 ? contributions.map(withSubTitleIfNeeded) : contributions;
}

function isContributedTo({ productContribution }: PlanVehicleEntry): boolean {
  return (productContribution?.contributions ?? 0) > 0 || productContribution?.missedContributions === 0;
}

function toActiveContribution(group: PlanGroup, entry: PlanVehicleEntry, isSavingsPlan: boolean): ActiveContribution {
  const { vestingPeriod, totals, totalDetails, vehicle, productContribution, entries, entriesConfig } = entry;
  const made = productContribution?.contributions ?? 0;
  const planned = productContribution?.totalContributions ?? 0;
  const missed = productContribution?.missedContributions ?? 0;
  const history = entries ?? [];
  return {
    planGroupId: group.planGroupId,
    planGroupName: group.name,
    vestingPeriod,
    matchedContributions: valueOfTotal(totals?.['MATCH_CONTRIBUTION']),
    purchaseResidual: valueOfTotal(totals?.['PURCHASE_RESIDUAL']),
    productContribution: { ...productContribution, purchaseDate: productContribution?.purchaseDate ?? null },
    participantContributionHistory: history,
    participantContributionHistoryConfig: entriesConfig,
    planInformation: group.info,
    participantPlanClosed: vestingPeriod === VestingPeriodType.CLOSED,
    participantShowContributionsMade: !!productContribution?.frequency?.frequency,
    subTitle: isSavingsPlan ? (Object.keys(totalDetails ?? {})[0] ?? null) : vehicle,
    status: isSavingsPlan ? (!totals && history.length ? ContributionStatus.HISTORY : ContributionStatus.ACTIVE) : null,
    participantContributionsNoneMade: made === 0 && planned > 0,
    participantContributionsOnTrack: missed === 0 && made < planned,
    participantContributionsAllMade: made === planned && made > 0,
    participantContributionsMissed: missed > 0,
    participantContributions: valueOfTotal(
      totals?.['ALL_PARTICIPANT_CONTRIBUTION'] ?? totals?.['PARTICIPANT_CONTRIBUTION'] ?? productContribution?.total,
    ),
    showContributionDetails: isSavingsPlan && history.length > 0,
  };
}

/** The subtitle tells cards of the same group apart; a card alone in its group needs none. */
function withSubTitleIfNeeded(
  contribution: ActiveContribution,
  _position: number,
  all: readonly ActiveContribution[],
): ActiveContribution {
  const ofGroup = all.filter(({ planGroupName }) => planGroupName === contribution.planGroupName);
  return ofGroup.length > 1 ? contribution : { ...contribution, subTitle: null };
}
