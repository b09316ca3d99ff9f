import { ChangeDetectionStrategy, Component, computed, input, output } from '@angular/core';
import { IonLabel } from '@ionic/angular/ion-label';
import { IonSegment } from '@ionic/angular/ion-segment';
import { IonSegmentButton } from '@ionic/angular/ion-segment-button';
import { TranslatePipe } from '@ngx-translate/core';
import type { SegmentEntry } from '@app/interaction/display/segment-entry';
import { chosenValue, type SegmentChangeEvent } from './segment-control';

/** Chooses one of a few entries, drawn as tabs. */
@Component({
  selector: 'tlm-segment-tabs',
  imports: [IonLabel, IonSegment, IonSegmentButton, TranslatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @if (segmentEntries()?.length) {
      <ion-segment
        mode="md"
        scrollable
        [class.inverted]="inverted()"
        [value]="chosen()"
        (ionChange)="tlmChange.emit($event)"
      >
        @for (entry of segmentEntries(); track entry.value) {
          <ion-segment-button mode="md" [value]="entry.value">
            <ion-label>{{ entry.label | translate }}</ion-label>
          </ion-segment-button>
        }
      </ion-segment>
    }
  `,
  styles: `
    :host {
      display: block;
      --tab-color: var(--text);
      --tab-line: rgba(18, 38, 58, 0.16);
      --tab-indicator: var(--accent);
    }
    .inverted {
      --tab-color: var(--on-dark);
      --tab-line: rgba(255, 255, 255, 0.24);
      --tab-indicator: var(--on-dark);
    }
    ion-segment {
      justify-content: flex-start;
      border-block-end: 0.5px solid var(--tab-line);
    }
    ion-segment-button {
      --color: var(--tab-color);
      --color-checked: var(--tab-color);
      --indicator-color: var(--tab-indicator);
      --padding-start: 0;
      --padding-end: 0;
      flex: none;
      min-width: 0;
      max-width: 60cqi;
      min-height: 44px;
      margin-inline-end: 24px;
      font-size: 1rem;
      font-weight: 600;
      letter-spacing: inherit;
      text-transform: none;
      opacity: 0.72;
    }
    .segment-button-checked {
      opacity: 1;
    }
    /* The toolkit's line is no higher for larger letters. */
    ion-label {
      overflow: hidden;
      line-height: 1.375rem;
      white-space: nowrap;
      text-overflow: ellipsis;
    }
  `,
})
export class SegmentTabsComponent {
  readonly segmentEntries = input<readonly SegmentEntry[] | null>();
  readonly selectedSegmentEntry = input<SegmentEntry | null>();
  /** The tabs stand on a dark surface. */
  readonly inverted = input(false);
  readonly tlmChange = output<SegmentChangeEvent>();

  protected readonly chosen = computed(() => chosenValue(this.segmentEntries(), this.selectedSegmentEntry()));
}
