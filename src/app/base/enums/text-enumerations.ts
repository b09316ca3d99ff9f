/** The server's words for kinds and states; each member's value is its own name. */
function members<T extends string>(...names: T[]): { readonly [Name in T]: Name } {
  return Object.fromEntries(names.map((name) => [name, name])) as { [Name in T]: Name };
}

export const AccountType = members('CASH', 'DEPOT');
export type AccountType = keyof typeof AccountType;

export const BankAccountStatus = members(
  'NEW',
  'ACTIVE',
  'INVALID',
  'INACTIVE',
  'UNSUPPORTED',
  'UNCONFIRMED',
  'ACCOUNT_MISMATCH',
);
export type BankAccountStatus = keyof typeof BankAccountStatus;

export const BeneficiaryType = members('INDIVIDUAL', 'JOINT');
export type BeneficiaryType = keyof typeof BeneficiaryType;

export const AccountBeneficiaryType = members('ANYBODY', 'PARTICIPANT', 'GERMAN_PARTICIPANT_AND_SPOUSE');
export type AccountBeneficiaryType = keyof typeof AccountBeneficiaryType;

export const BankType = members('PRIMARY', 'CORRESPONDENT');
export type BankType = keyof typeof BankType;

export const AccountEditOutcome = members('NONE', 'NEW', 'UPDATE', 'DELETE');
export type AccountEditOutcome = keyof typeof AccountEditOutcome;

export const FsaRequestType = members('SINGLE', 'JOINT');
export type FsaRequestType = keyof typeof FsaRequestType;

export const TransactionActionStatus = members('ENABLED', 'DISABLED', 'HIDDEN');
export type TransactionActionStatus = keyof typeof TransactionActionStatus;

export const MultiSelectType = members('NONE', 'MULTIPLE', 'SINGLE_COLLAPSED', 'SINGLE_EXPANDED');
export type MultiSelectType = keyof typeof MultiSelectType;

export const FormSectionMode = members('SEQUENTIAL', 'TOGGLE', 'HIDDEN', 'PRINT');
export type FormSectionMode = keyof typeof FormSectionMode;

export const ErrorCode = members(
  'SESSION_EXPIRED',
  'SESSION_KILLED',
  'ACCOUNT_INACTIVE',
  'ACCOUNT_LOCKED',
  'NOT_AUTHENTICATED',
  'PENDING_CREDENTIALS',
  'ACTION_BLOCKED',
  'ACTIVITY_BLOCKED',
  'INVALID_REQUEST',
  'ACCESS_DENIED',
  'REQUEST_CANCELLED',
  'SERVICE_UNAVAILABLE',
  'RESOURCE_NOT_FOUND',
);
export type ErrorCode = keyof typeof ErrorCode;

export const ProcessingStatus = members('COMPLETED', 'ERROR', 'PENDING');
export type ProcessingStatus = keyof typeof ProcessingStatus;

export const PreferenceType = members(
  'ADDRESS',
  'PHONE',
  'EMAIL',
  'replaced',
  'LANGUAGE',
  'FORMATTING',
  'FAX',
  'REPORTING_PERIOD',
  'CHART_VEHICLE',
  'HIDE_ZERO_POSITION',
  'MOBILE_LANGUAGE',
  'SEND_EMAIL_NOTIFICATION',
  'CONTACT',
  'REPORTING_CURRENCY',
  'YES_DELIVERY',
);
export type PreferenceType = keyof typeof PreferenceType;

export const PaymentMethod = members('WIRE', 'ACH', 'SEPA', 'FASTER', 'NPP_FASTER', 'CHECK', 'DEPOSIT');
export type PaymentMethod = keyof typeof PaymentMethod;

export const PurchaseCycleStage = members('COLLECTING_FUNDS', 'SHARES_PURCHASED', 'SHARES_ALLOCATED');
export type PurchaseCycleStage = keyof typeof PurchaseCycleStage;

export const PlanPerformanceType = members('YTD', 'INVESTMENT', 'PERIOD');
export type PlanPerformanceType = keyof typeof PlanPerformanceType;

export const VestingPeriodType = members(
  'AVAIL',
  'LOCKED',
  'LOCKED_SUBJECT_TO_PERFORMANCE',
  'LOCKED_NOT_SUBJECT_TO_PERFORMANCE',
  'PURCHASE_CYCLES',
  'EXPIRED',
  'AWAITING_INVESTMENT',
  'ARC',
  'CLOSED',
  'NONE',
  'DIVIDENDS',
);
export type VestingPeriodType = keyof typeof VestingPeriodType;

export const PlanType = members('GENERIC', 'ESPP', 'SIP', 'SAYE', 'US_423', 'PENSION', 'AIV', 'IE_APSS', 'PERFORMANCE');
export type PlanType = keyof typeof PlanType;

/** How much of a plan's holding the participant can have now. */
export const AvailabilityStatus = {
  FULLY_AVAILABLE: 'fully-available',
  FULLY_LOCKED: 'fully-locked',
  MIXED: 'mixed',
} as const;
export type AvailabilityStatus = (typeof AvailabilityStatus)[keyof typeof AvailabilityStatus];

export const PlanDetailsView = members('ALLOCATIONS', 'ACCOUNTING', 'NONE');
export type PlanDetailsView = keyof typeof PlanDetailsView;

export const ArchiveStatus = members('NON_ARCHIVED', 'PARTIALLY_ARCHIVED', 'FULLY_ARCHIVED');
export type ArchiveStatus = keyof typeof ArchiveStatus;

export const PlanSummaryEntryType = members('TOTAL', 'LOCKED', 'AVAILABLE');
export type PlanSummaryEntryType = keyof typeof PlanSummaryEntryType;

export const PrerequisiteType = members(
  'PREFERENCES',
  'CONTACT_INFO',
  'ADDRESSES',
  'SECURITY',
  'BANK_ACCOUNTS',
  'AGREEMENTS',
  'US_TAX_FORM',
  'AEOI_TAX_FORM',
  'CRS_FATCA_TAX_FORM',
  'PERSONAL_DATA',
  'DATE_OF_BIRTH',
);
export type PrerequisiteType = keyof typeof PrerequisiteType;

export const PrerequisiteStatus = members('PENDING', 'SKIPPED', 'DONE');
export type PrerequisiteStatus = keyof typeof PrerequisiteStatus;

export const TriggerSource = members(
  'OVERVIEW',
  'TASK_MANAGER',
  'LIBRARY',
  'LIBRARY_TASKS',
  'LIBRARY_TRANSACTIONS',
  'ONBOARDING',
  'COMMUNICATION',
  'PLAN_SUMMARY',
  'PLAN_DETAILS',
  'TRANSACTION_FLOW',
  'PUSH_NOTIFICATION',
);
export type TriggerSource = keyof typeof TriggerSource;

export const TerminalStatus = members('COMPLETE', 'INCOMPLETE');
export type TerminalStatus = keyof typeof TerminalStatus;
