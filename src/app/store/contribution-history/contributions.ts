import type { VestingPeriodType } from '@app/base/enums';
import type { TemplateListItem } from '@app/interaction/display/template-list-item';
import type { ContributionColumns, ContributionRow } from '../plan-details/plan-details';

/** The attributes of a contribution that have a place of their own. */
export const ContributionAttribute = {
  ELECTION_CONTRIBUTION_TYPE: 'ELECTION_CONTRIBUTION_TYPE',
  CONTRIBUTION_TYPE: 'CONTRIBUTION_TYPE',
  ACTUAL_CONTRIBUTION_AMOUNT: 'ACTUAL_CONTRIBUTION_AMOUNT',
  CONTRIBUTION_AMOUNT: 'CONTRIBUTION_AMOUNT',
  STATUS: 'STATUS',
  STATUS_ICON: 'STATUS_ICON',
  NUMBER_OF_SHARES: 'NUMBER_OF_SHARES',
} as const;
export type ContributionAttribute = keyof typeof ContributionAttribute;

export const CONTRIBUTION_DATE = 'CONTRIBUTION_DATE';

export const ContributionStatusIcon = {
  IN_PROGRESS: 'IN_PROGRESS',
  COMPLETED: 'COMPLETED',
  RETURNED: 'RETURNED',
} as const;

const statusIcons = new Map<unknown, string>([
  [ContributionStatusIcon.IN_PROGRESS, 'smart-list-clock'],
  [ContributionStatusIcon.COMPLETED, 'feedback-success'],
  [ContributionStatusIcon.RETURNED, 'feedback-warning'],
]);

export function contributionStatusIcon(status: unknown): string | undefined {
  return statusIcons.get(status);
}

export interface ContributionListItem extends TemplateListItem {
  /** Counts on over the years. */
  id: number;
  data: ContributionRow;
}

/** The contributions of one year. */
export interface ContributionGroup {
  /** Empty for contributions without a date. */
  title: string;
  contributions: ContributionListItem[];
  vestingPeriod?: VestingPeriodType | null;
  contributionsDetails: ContributionRow[];
  contributionsConfig?: ContributionColumns | null;
}

export interface ContributionAttributeEntry {
  title: string;
  value?: unknown;
}

export interface SelectedContribution {
  topAttributes: Record<'type' | 'amount' | 'status' | 'statusIcon' | 'numberOfShares', ContributionAttributeEntry>;
  listAttributes: ContributionAttributeEntry[];
}

/** Years and contributions stay in the order in which the server sends them. */
export function groupByYear(
  rows: readonly ContributionRow[],
  contributionsConfig?: ContributionColumns | null,
  vestingPeriod?: VestingPeriodType | null,
): ContributionGroup[] {
  const years = new Map<string, ContributionRow[]>();
  for (const row of rows) {
    const year = yearOf(row[CONTRIBUTION_DATE]);
    const rowsOfYear = years.get(year);
    if (rowsOfYear) {
      rowsOfYear.push(row);
    } else {
      years.set(year, [row]);
    }
  }
  let count = 0;
  return [...years].map(([title, contributionsDetails]) => ({
    title,
    contributions: contributionsDetails.map((row) => toListItem(row, ++count)),
    vestingPeriod,
    contributionsDetails,
    contributionsConfig,
  }));
}

export function toSelectedContribution(
  row: ContributionRow,
  columns?: ContributionColumns | null,
): SelectedContribution {
  const entry = (title: string): ContributionAttributeEntry => ({ title, value: row[title] });
  return {
    topAttributes: {
      type: entry(typeAttribute(row)),
      amount: entry(amountAttribute(row)),
      status: entry(ContributionAttribute.STATUS),
      statusIcon: entry(ContributionAttribute.STATUS_ICON),
      numberOfShares: entry(ContributionAttribute.NUMBER_OF_SHARES),
    },
    listAttributes: Object.keys(row)
      .filter((name) => !Object.hasOwn(ContributionAttribute, name) && columns?.[name]?.visible)
      .map(entry),
  };
}

function toListItem(row: ContributionRow, id: number): ContributionListItem {
  return {
    id,
    title: row[typeAttribute(row)] as string | null,
    titleValue: row[amountAttribute(row)],
    details: [{ label: (row[ContributionAttribute.STATUS] as string | null) ?? '', value: row[CONTRIBUTION_DATE] }],
    icon: contributionStatusIcon(row[ContributionAttribute.STATUS_ICON]),
    data: row,
  };
}

function typeAttribute(row: ContributionRow): ContributionAttribute {
  const { ELECTION_CONTRIBUTION_TYPE, CONTRIBUTION_TYPE } = ContributionAttribute;
  return isMissing(row[ELECTION_CONTRIBUTION_TYPE]) ? CONTRIBUTION_TYPE : ELECTION_CONTRIBUTION_TYPE;
}

function amountAttribute(row: ContributionRow): ContributionAttribute {
  const { ACTUAL_CONTRIBUTION_AMOUNT, CONTRIBUTION_AMOUNT } = ContributionAttribute;
  return isMissing(row[ACTUAL_CONTRIBUTION_AMOUNT]) ? CONTRIBUTION_AMOUNT : ACTUAL_CONTRIBUTION_AMOUNT;
}

function isMissing(value: unknown): value is null | undefined {
  return value === null || value === undefined;
}

/** A text that holds only a day begins with its year, whatever the time zone. */
function yearOf(date: unknown): string {
  if (date instanceof Date) {
    return Number.isNaN(date.getTime()) ? '' : String(date.getFullYear());
  }
  const [, year = ''] = /^(\d{4})-\d\d-\d\d$/.exec(String(date)) ?? [];
  return year;
}
