/*
 * Checks the period arithmetic with fixed dates, so that the outcome does not depend on the day of
 * the run. Periods are compared as text through toStatementDate, latest end dates as dates or
 * null.
 */
import { latestEndDate, statementPeriod, toStatementDate, type PlanHoldingsStatementForm } from './statement-period';

const form = (planStatementOption: PlanHoldingsStatementForm['planStatementOption']): PlanHoldingsStatementForm => ({
  planStatementOption,
  startDate: new Date(2025, 2, 1),
  endDate: new Date(2025, 2, 31),
});

// A negative month falls into the year before: February 2025 gives the first month (0 - 1) * 3 =
// -3, which is October 2024.
it.each([
  ['lastYear', new Date(2025, 1, 15), '2024-01-01 2024-12-31'],
  ['lastQuarter', new Date(2025, 1, 15), '2024-10-01 2024-12-31'],
  ['lastQuarter', new Date(2025, 4, 15), '2025-01-01 2025-03-31'],
  ['lastQuarter', new Date(2025, 8, 30), '2025-04-01 2025-06-30'],
  ['dateRange', new Date(2025, 8, 30), '2025-03-01 2025-03-31'],
] as const)('a statement of %s asked for on %s covers %s', (option, today, period) => {
  const { from, to } = statementPeriod(form(option), today);
  expect([from, to].map(toStatementDate).join(' ')).toBe(period);
});

// A start on 1 January 2024 ends on day 0 of January 2025, which is 31 December 2024.
it.each([
  [new Date(2024, 1, 29), new Date(2025, 1, 28)],
  [new Date(2024, 0, 1), new Date(2024, 11, 31)],
  [new Date(2025, 5, 1), new Date(2025, 8, 1)],
  [null, null],
])('a statement from %s on ends on %s at the latest', (start, end) => {
  expect(latestEndDate(start, new Date(2025, 8, 1))).toEqual(end);
});
