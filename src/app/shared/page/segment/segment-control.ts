import type { SegmentCustomEvent } from '@ionic/angular';
import type { SegmentEntry } from '@app/interaction/display/segment-entry';

/** Its `detail` holds the value of the chosen entry. */
export type SegmentChangeEvent = SegmentCustomEvent;

/** The value to show as chosen: the first entry's, unless another is. */
export function chosenValue(
  entries: readonly SegmentEntry[] | null | undefined,
  selected: SegmentEntry | null | undefined,
): string | undefined {
  return selected?.value || entries?.[0]?.value;
}
