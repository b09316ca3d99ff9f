import { ChangeDetectionStrategy, Component, computed, input, linkedSignal, signal } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import type { BreakdownDataGroup } from '@app/interaction/display/breakdown-data';
import type { SegmentEntry } from '@app/interaction/display/segment-entry';
import { IconComponent } from '../icon/icon.component';
import { SegmentIosModeComponent, type SegmentChangeEvent } from '../segment/segment-ios-mode.component';
import { breakdownColour } from './breakdown-colour';
import { TotalBreakdownLineComponent } from './total-breakdown-line.component';

/** Shows what a total is made of: a bar of coloured sections and a line for each of them. */
@Component({
  selector: 'tlm-total-breakdown',
  imports: [IconComponent, SegmentIosModeComponent, TotalBreakdownLineComponent, TranslatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './total-breakdown.component.html',
  styleUrl: './total-breakdown.component.css',
})
export class TotalBreakdownComponent {
  /** Starts with titles only, which a button opens to full lines. */
  readonly compact = input(false);
  readonly breakdownDataGroups = input<readonly BreakdownDataGroup[] | null>([]);

  protected readonly expanded = signal(false);
  protected readonly segmentEntries = computed<SegmentEntry[]>(() => {
    const groups = this.breakdownDataGroups() ?? [];
    return groups.length < 2 ? [] : groups.map(({ toggleButtonLabel: label = '' }) => ({ value: label, label }));
  });
  /** New data show the group marked in them. */
  protected readonly selectedSegmentValue = linkedSignal(() => {
    const groups = this.breakdownDataGroups() ?? [];
    return (groups.find(({ selected }) => selected) ?? groups[0])?.toggleButtonLabel ?? '';
  });
  protected readonly selectedSegment = computed(() =>
    this.segmentEntries().find(({ value }) => value === this.selectedSegmentValue()),
  );
  protected readonly entries = computed(() => {
    const groups = this.breakdownDataGroups() ?? [];
    const shown =
      groups.length > 1
        ? groups.find(({ toggleButtonLabel }) => toggleButtonLabel === this.selectedSegmentValue())
        : groups[0];
    return shown?.breakdownDataEntries ?? [];
  });
  protected readonly sections = computed(() =>
    this.entries()
      .filter(({ volumePct }) => volumePct > 0)
      .map(({ cssClass, volumePct }) => ({ cssClass, volumePct, colour: breakdownColour(cssClass) })),
  );

  protected selectSegment({ detail }: SegmentChangeEvent): void {
    this.selectedSegmentValue.set(String(detail.value ?? ''));
  }
}
