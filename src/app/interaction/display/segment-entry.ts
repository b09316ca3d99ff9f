/** One choice of a segment control; the label is a translation key. */
export interface SegmentEntry {
  value: string;
  label: string;
}
