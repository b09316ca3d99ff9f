import { ChangeDetectionStrategy, Component, computed, input, output } from '@angular/core';
import { IonLabel } from '@ionic/angular/ion-label';
import { IonSegment } from '@ionic/angular/ion-segment';
import { IonSegmentButton } from '@ionic/angular/ion-segment-button';
import { TranslatePipe } from '@ngx-translate/core';
import { blurActiveElement } from '@app/base/helpers';
import type { SegmentEntry } from '@app/interaction/display/segment-entry';
import { chosenValue, type SegmentChangeEvent } from './segment-control';

export type { SegmentChangeEvent } from './segment-control';

/** Chooses one of a few entries, drawn as a pill. */
@Component({
  selector: 'tlm-segment-ios-mode',
  imports: [IonLabel, IonSegment, IonSegmentButton, TranslatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @if (segmentEntries()?.length) {
      <ion-segment mode="ios" [value]="chosen()" [disabled]="disabled()" (ionChange)="change($event)">
        @for (entry of segmentEntries(); track entry.value) {
          <ion-segment-button mode="ios" [value]="entry.value" [disabled]="disabled()">
            <ion-label>{{ entry.label | translate }}</ion-label>
          </ion-segment-button>
        }
      </ion-segment>
    }
  `,
  styles: `
    :host {
      display: block;
    }
    ion-segment {
      --background: color-mix(in srgb, var(--ink) 5%, transparent);
      border-radius: 9px;
    }
    ion-segment-button {
      --background-checked: var(--card);
      --color: var(--muted);
      --color-checked: var(--text);
      --indicator-color: var(--card);
      --indicator-box-shadow: 0 1px 3px rgba(18, 38, 58, 0.18);
      --border-radius: 7px;
      --padding-start: 16px;
      --padding-end: 16px;
      min-height: 32px;
      font-size: 0.875rem;
      letter-spacing: inherit;
    }
    ion-label {
      margin-block: 0.375rem;
      line-height: 1.25rem;
      white-space: var(--label-lines, nowrap);
    }
    .segment-button-checked {
      font-weight: 600;
    }
  `,
})
export class SegmentIosModeComponent {
  readonly segmentEntries = input<readonly SegmentEntry[] | null>();
  readonly selectedEntry = input<SegmentEntry | null>();
  readonly disabled = input(false);
  readonly tlmChange = output<SegmentChangeEvent>();

  protected readonly chosen = computed(() => chosenValue(this.segmentEntries(), this.selectedEntry()));

  /** A field that is being filled in takes its value first. */
  protected change(event: SegmentChangeEvent): void {
    blurActiveElement();
    this.tlmChange.emit(event);
  }
}
