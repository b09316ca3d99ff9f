import { AvailabilityStatus, PlanSummaryEntryType } from '@app/base/enums';
import type { BreakdownDataEntry, BreakdownDataGroup } from '@app/interaction/display/breakdown-data';
import type { PlanSummary, PlanSummaryEntry } from '../plan-summary/plan-summary';
import type { PlanDetails } from './plan-details';

const planColours = 10;

const { AVAILABLE, LOCKED } = PlanSummaryEntryType;

const amountOf = ({ value }: PlanSummaryEntry): number => value?.amount ?? 0;

/** A kind may come with more to its name, such as "LOCKED_SUBJECT_TO_PERFORMANCE". */
export function availabilityOf(summary?: PlanSummary): AvailabilityStatus | null {
  const holds = (type: string) =>
    !!summary?.entries?.some((entry) => entry.type.startsWith(type) && amountOf(entry) > 0);
  if (holds(AVAILABLE)) {
    return holds(LOCKED) ? AvailabilityStatus.MIXED : AvailabilityStatus.FULLY_AVAILABLE;
  }
  return holds(LOCKED) ? AvailabilityStatus.FULLY_LOCKED : null;
}

/** Divides a plan into what is available and what is locked. */
export function breakdownByValue(
  entries: PlanSummaryEntry[] | null | undefined,
  total: number | null,
): BreakdownDataGroup | null {
  if (!entries) {
    return null;
  }
  const linesOf = (kind: string): BreakdownDataEntry[] =>
    entries
      .filter((entry) => entry.type.startsWith(kind) && amountOf(entry) > 0)
      .map((entry, position) => ({
        title: entry.type === AVAILABLE ? 'planSummary.label.Available' : 'planSummary.label.Locked',
        subtitle: entry.subtitle,
        value: entry.value,
        volumePct: shareOf(amountOf(entry), total),
        cssClass: `${kind.toLowerCase()}-${position}`,
      }));
  return {
    selected: true,
    toggleButtonLabel: 'planDetails.title.TotalBreakdownToggleButton_ByValue',
    breakdownDataEntries: [...linesOf(AVAILABLE), ...linesOf(LOCKED)],
  };
}

/** Divides a plan into the instruments that it consists of, in shades of its colour. */
export function breakdownByType(details: PlanDetails | null, index: number): BreakdownDataGroup | null {
  const series = details?.entries?.[0]?.chart?.series;
  if (!series) {
    return null;
  }
  const sum = series.reduce((total, { item2 }) => total + (item2?.value?.amount ?? 0), 0);
  const colour = index >= 1 && index <= planColours ? index : 1;
  return {
    toggleButtonLabel: 'planDetails.title.TotalBreakdownToggleButton_ByType',
    breakdownDataEntries: series.toReversed().map(({ item1, item2 }, position) => ({
      title: item1,
      subtitle: '',
      value: item2?.value,
      volumePct: shareOf(item2?.value?.amount ?? 0, sum),
      cssClass: `plan${colour}-group${series.length}-entry${position + 1}`,
    })),
  };
}

function shareOf(amount: number, total: number | null): number {
  return total ? (amount / total) * 100 : 0;
}
