import { PlanType, type PurchaseCycleStage } from '@app/base/enums';
import { Equals, type Quantity, type Unit, type Value } from '@app/base/types';
import { isPurchaseCycleEntry } from './active-contributions';
import { valueOfTotal, type PlanGroup, type PlanVehicleEntry } from './plan-details';

export interface PurchaseCycleDetail {
  /** Translation key. */
  label: string;
  /** The value is a percentage that the plan applies. */
  applied: boolean;
  value: Value | Quantity | null;
}

/** One purchase of shares on its way from the first contribution to the allocation. */
export interface PurchaseCycleEntry {
  planGroupId?: string | null;
  stage?: PurchaseCycleStage | null;
  value: Value | Quantity | null;
  details: PurchaseCycleDetail[];
  expectedPurchaseDate?: Date | null;
  fundInformation?: unknown;
  residueValue: Value | Quantity | null;
  residueLabel: string | null;
}

const cycleCategories: readonly unknown[] = [PlanType.ESPP, PlanType.IE_APSS, PlanType.US_423];

export function buildPurchaseCycles(
  groups: readonly PlanGroup[] | null | undefined,
  category?: string | null,
): PurchaseCycleEntry[] | null {
  if (!groups || !cycleCategories.includes(category)) {
    return null;
  }
  return groups
    .filter(({ archived }) => !archived)
    .flatMap((group) =>
      (group.entries ?? []).filter(isPurchaseCycleEntry).flatMap((entry) => toPurchaseCycle(group, entry) ?? []),
    );
}

function toPurchaseCycle({ planGroupId }: PlanGroup, entry: PlanVehicleEntry): PurchaseCycleEntry | null {
  if (!entry.totals) {
    return null;
  }
  const totals = new Map(Object.entries(entry.totals).map(([name, total]) => [name, valueOfTotal(total)]));
  const collected = totals.get('FUNDS_COLLECTED_TOTAL');
  if (collected && Equals(collected, totals.get('ALL_PARTICIPANT_CONTRIBUTION'))) {
    totals.delete('ALL_PARTICIPANT_CONTRIBUTION');
  }
  const residueValue = totals.get('RESIDUAL_TOTAL') ?? null;
  totals.delete('RESIDUAL_TOTAL');
  const [first, ...others] = totals;
  return {
    planGroupId,
    stage: entry.contributionStatus,
    value: first?.[1] ?? null,
    details: others.map(([name, value]) => ({
      label: `planDetails.title.${name}`,
      applied: isPercentValue(value),
      value,
    })),
    expectedPurchaseDate: entry.expectedPurchaseDate,
    fundInformation: entry.fundInformation,
    residueValue,
    residueLabel: residueValue
      ? 'planDetails.text.LastPurchaseResidual'
      : totals.get('LAST_RESIDUAL_AMOUNT')
        ? 'planDetails.info.ResidualAmountMoreInfo'
        : null,
  };
}

function isPercentValue(value: Value | Quantity | null): boolean {
  return (value?.unit as Unit | null | undefined)?.code === '%';
}
