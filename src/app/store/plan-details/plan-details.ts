import {
  VestingPeriodType,
  type PlanPerformanceType,
  type PurchaseCycleStage,
  type TransactionActionStatus,
} from '@app/base/enums';
import type {
  DateRange,
  Price,
  Quantity,
  RecurringValue,
  ServerMessage,
  ServerRecord,
  Value,
  ValueWrapper,
} from '@app/base/types';
import type { PlanSummaryEntry } from '../plan-summary/plan-summary';
import type { ShareVehicle } from '../share-price/share-price';

/** A total comes as a plain value, or as a record that carries its value beside a quantity or an appreciation. */
export type TotalValue = Value | Quantity | ValueWrapper<Value | Quantity>;

/** One contribution by the names of its attributes. */
export type ContributionRow = Record<string, unknown>;
/** Which attributes of the contributions the participant may see. */
export type ContributionColumns = Record<string, { visible?: boolean | null } | null>;

export interface ProductContribution extends ServerRecord {
  contributions?: number | null;
  totalContributions?: number | null;
  missedContributions?: number | null;
  purchaseDate?: Date | null;
  frequency?: RecurringValue | null;
  total?: Value | null;
  endDate?: Date | null;
}

/** One range over which the performance of a pension strategy is known. */
export interface PlanPerformanceRange extends ServerRecord {
  type: PlanPerformanceType;
  selected?: boolean | null;
  /** Its sign gives the trend. */
  level?: number | null;
  value?: Value | Quantity | null;
  range?: DateRange | null;
}

/** One holding line of a plan group. */
export interface PlanVehicleEntry extends ServerRecord {
  vestingPeriod?: VestingPeriodType | null;
  productType?: string | null;
  productTypeName?: string | null;
  vehicle?: string | null;
  taxable?: boolean | null;
  marketPrice?: Price | null;
  messages?: { entries?: ServerMessage[] | null } | null;
  details?: Record<string, unknown> | null;
  financialInstitution?: { legalName?: string | null; footnote?: string | null } | null;
  totals?: Record<string, TotalValue | null> | null;
  subTotals?: Record<string, TotalValue | null> | null;
  totalDetails?: Record<string, unknown> | null;
  transactionActionStatus?: TransactionActionStatus | null;
  productContribution?: ProductContribution | null;
  entries?: ContributionRow[] | null;
  entriesConfig?: ContributionColumns | null;
  contributionStatus?: PurchaseCycleStage | null;
  expectedPurchaseDate?: Date | null;
  fundInformation?: unknown;
  /** Its presence marks the strategy of a pension plan. */
  performance?: PlanPerformanceRange[] | null;
  earliestStartDate?: Date | null;
  disclaimerDetails?: Record<string, string> | null;
}

export interface PlanGroup extends ServerRecord {
  id: string;
  /** The key of its contributions; not the same as the id. */
  planGroupId?: string | null;
  name?: string | null;
  archived?: boolean | null;
  info?: ValueWrapper | null;
  totals?: PlanSummaryEntry[] | null;
  chart?: { series?: { item1: string; item2?: ValueWrapper<Value> | null }[] | null } | null;
  entries?: PlanVehicleEntry[] | null;
}

export interface PlanDetails extends ServerRecord {
  name?: string | null;
  category?: string | null;
  planModuleId?: string | null;
  description?: string | null;
  estimationType?: string | null;
  entries?: PlanGroup[] | null;
  vehiclePrices?: ShareVehicle[] | null;
  messages?: { entries?: ServerMessage[] | null } | null;
  planActions?: ({ title?: string | null } | null)[] | null;
}

/** The vesting periods that make a plan group one that holds something. */
export const PLAN_GROUP_VESTING_PERIODS: readonly (VestingPeriodType | null | undefined)[] = [
  VestingPeriodType.AVAIL,
  VestingPeriodType.EXPIRED,
  VestingPeriodType.LOCKED,
  VestingPeriodType.LOCKED_SUBJECT_TO_PERFORMANCE,
  VestingPeriodType.LOCKED_NOT_SUBJECT_TO_PERFORMANCE,
  VestingPeriodType.NONE,
];

export function hasHoldings({ entries }: PlanGroup): boolean {
  return !!entries?.some(({ vestingPeriod }) => PLAN_GROUP_VESTING_PERIODS.includes(vestingPeriod));
}

export function isComplexTotal(total: unknown): total is ValueWrapper<Value | Quantity> {
  return typeof total === 'object' && total !== null && 'value' in total;
}

export function valueOfTotal(total: TotalValue | null | undefined): Value | Quantity | null {
  return (isComplexTotal(total) ? total.value : total) ?? null;
}
