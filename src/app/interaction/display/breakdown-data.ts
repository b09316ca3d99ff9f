/** One part of a total. Texts may be translation keys. */
export interface BreakdownDataEntry {
  title: string;
  subtitle?: string | null;
  value?: unknown;
  /** The colour of the part, such as "available-0" or "plan1-group3-entry2". */
  cssClass: string;
  /** The share of the bar in per cent. */
  volumePct: number;
}

/** One way to divide a total; of several, the first must be the selected one. */
export interface BreakdownDataGroup {
  /** Names the group in the switch between several; each has its own. */
  toggleButtonLabel?: string;
  selected?: boolean;
  breakdownDataEntries?: readonly BreakdownDataEntry[] | null;
}
