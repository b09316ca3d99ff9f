export const PlanHoldingsStatementOption = {
  LAST_YEAR: 'lastYear',
  LAST_QUARTER: 'lastQuarter',
  DATE_RANGE: 'dateRange',
} as const;
export type PlanHoldingsStatementOption =
  (typeof PlanHoldingsStatementOption)[keyof typeof PlanHoldingsStatementOption];

export interface PlanHoldingsStatementForm {
  planStatementOption: PlanHoldingsStatementOption | '';
  startDate: Date | null;
  endDate: Date | null;
}

export interface StatementPeriod {
  from: Date | null;
  to: Date | null;
}

const MONTHS_OF_QUARTER = 3;

/** The days that a statement is about, seen from the day on which it is asked for. */
export function statementPeriod(
  { planStatementOption, startDate, endDate }: PlanHoldingsStatementForm,
  today: Date,
): StatementPeriod {
  switch (planStatementOption) {
    case PlanHoldingsStatementOption.LAST_YEAR:
      return calculateLastYearDates(today);
    case PlanHoldingsStatementOption.LAST_QUARTER:
      return calculateLastQuarterDates(today);
    default:
      return { from: startDate, to: endDate };
  }
}

function calculateLastYearDates(today: Date): StatementPeriod {
  const year = today.getFullYear() - 1;
  return { from: new Date(year, 0, 1), to: new Date(year, 11, 31) };
}

function calculateLastQuarterDates(today: Date): StatementPeriod {
  const firstMonth = (Math.floor(today.getMonth() / MONTHS_OF_QUARTER) - 1) * MONTHS_OF_QUARTER;
  const year = today.getFullYear();
  return { from: new Date(year, firstMonth, 1), to: new Date(year, firstMonth + MONTHS_OF_QUARTER, 0) };
}

/** A statement covers a year at most: it ends the day before the same day of the next year, or earlier. */
export function latestEndDate(startDate: Date | null | undefined, latestDay: Date): Date | null {
  if (!startDate) {
    return null;
  }
  const end = new Date(startDate.getFullYear() + 1, startDate.getMonth(), startDate.getDate() - 1);
  return end < latestDay ? end : latestDay;
}

/** The calendar day, whatever the time zone. */
export function toStatementDate(date: Date | null): string {
  if (!date) {
    return '';
  }
  const [month, day] = [date.getMonth() + 1, date.getDate()].map((part) => String(part).padStart(2, '0'));
  return `${date.getFullYear()}-${month}-${day}`;
}
