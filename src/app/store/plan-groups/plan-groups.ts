import { PlanType, VestingPeriodType } from '@app/base/enums';
import { tableOf } from '@app/base/types';
import type { Price, ServerMessage } from '@app/base/types';
import type { SegmentEntry } from '@app/interaction/display/segment-entry';
import type { TransactionActionList } from '../plan-details/transaction-actions';

/** The segments into which the holdings of a group are divided. */
export const VestingViewType = {
  AVAILABLE: 'AVAILABLE',
  LOCKED: 'LOCKED',
  CLOSED: 'CLOSED',
  EXPIRED: 'EXPIRED',
  NONE: 'NONE',
} as const;
export type VestingViewType = keyof typeof VestingViewType;

/** What each segment shows, in the order of the segments. */
export const VESTING_VIEW_PERIODS: readonly [
  view: VestingViewType,
  periods: readonly (VestingPeriodType | null | undefined)[],
][] = [
  [VestingViewType.AVAILABLE, [VestingPeriodType.AVAIL]],
  [
    VestingViewType.LOCKED,
    [
      VestingPeriodType.LOCKED,
      VestingPeriodType.LOCKED_NOT_SUBJECT_TO_PERFORMANCE,
      VestingPeriodType.LOCKED_SUBJECT_TO_PERFORMANCE,
    ],
  ],
  [VestingViewType.EXPIRED, [VestingPeriodType.EXPIRED]],
  [VestingViewType.NONE, [VestingPeriodType.NONE]],
];

export const PlanGroupTotalType = {
  ESTIMATED_TOTAL: 'ESTIMATED_TOTAL',
  ESTIMATED_GAIN: 'ESTIMATED_GAIN',
  AVAIL_QTY: 'AVAIL_QTY',
  AVAIL_VALUE: 'AVAIL_VALUE',
  LOCKED_QTY: 'LOCKED_QTY',
  LOCKED_VALUE: 'LOCKED_VALUE',
} as const;

const { ESTIMATED_TOTAL, AVAIL_QTY, AVAIL_VALUE, LOCKED_QTY, LOCKED_VALUE } = PlanGroupTotalType;

/** The totals that lead those of a holding, by the category of the plan. */
export const PLAN_GROUP_MAIN_TOTALS: Partial<Record<string, readonly string[]>> = tableOf({
  [PlanType.ESPP]: [ESTIMATED_TOTAL],
  [PlanType.SIP]: [ESTIMATED_TOTAL],
  [PlanType.US_423]: [ESTIMATED_TOTAL],
  [PlanType.IE_APSS]: [ESTIMATED_TOTAL],
  [PlanType.SAYE]: [AVAIL_VALUE, LOCKED_VALUE],
  [PlanType.GENERIC]: [AVAIL_VALUE, AVAIL_QTY, LOCKED_VALUE, LOCKED_QTY],
});

/** Where the form that chooses a group keeps its value. */
export const PLAN_GROUPS_FORM_PATH = 'planGroups.form';

export interface VehicleTotal {
  labelKey: string;
  /** The value stands in a record, beside a quantity or an appreciation. */
  isComplex: boolean;
  isMainTotal: boolean;
  value: unknown;
}

/** One holding, as its card shows it. */
export interface PlanGroupVehicle {
  name?: string | null;
  productType?: string | null;
  /** A name or a translation key. */
  vehicle: string | null;
  marketPrice?: Price | null;
  messages?: { entries?: ServerMessage[] | null } | null;
  details: Record<string, unknown> | null;
  financialInstitutionName: string | null;
  footnote: string | null;
  totals: VehicleTotal[];
  vestingType?: VestingPeriodType | null;
  isTransactionActionVisible: boolean;
  transactionActionsList: TransactionActionList;
}

export interface ProductTypePlanGroupVehicles {
  productTypeName: string | null;
  planGroupVehicleList: PlanGroupVehicle[];
}

export interface PlanDetailsVestingPeriod {
  vestingPeriod?: VestingPeriodType | null;
  productTypePlanGroupVehicleList: ProductTypePlanGroupVehicles[];
  isPerformanceRelated: boolean;
  isSubjectToPerformance: boolean;
}

export interface VestingPeriodDetails {
  vestingViewType: VestingViewType;
  planDetailsVestingPeriodList: PlanDetailsVestingPeriod[];
}

export function segmentOf(type: VestingViewType): SegmentEntry {
  return { label: `planDetails.title.PlanDetailsVestingPeriod_${type}`, value: type };
}
