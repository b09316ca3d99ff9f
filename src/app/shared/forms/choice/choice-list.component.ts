import { ChangeDetectionStrategy, Component, input, output } from '@angular/core';
import { RadioComponent } from '../radio/radio.component';
import type { ChoiceItem } from './choice-item';
import { ChoiceRowComponent } from './choice-row.component';

/** A card of radio buttons, for a choice that a state keeps; `tlm-radio-group` is the one for a form. */
@Component({
  selector: 'tlm-choice-list',
  imports: [ChoiceRowComponent, RadioComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @for (choice of choices(); track choice.code; let index = $index) {
      <tlm-choice-row class="marker-item" [title]="choice.title" [subtitle]="choice.subtitle">
        <tlm-radio
          [name]="name()"
          [value]="choice.code"
          [checked]="choice.code === selectedCode()"
          (tlmChange)="tlmChoose.emit(index)"
        />
      </tlm-choice-row>
    }
  `,
  styles: `
    :host {
      display: block;
      padding-inline: 20px;
    }
    tlm-choice-row + tlm-choice-row {
      border-block-start: 0.5px solid rgba(18, 38, 58, 0.16);
    }
  `,
  host: { class: 'card' },
})
export class ChoiceListComponent {
  readonly name = input.required<string>();
  readonly choices = input.required<readonly ChoiceItem[]>();
  readonly selectedCode = input<string | null>();
  /** The place of the chosen one in the list. */
  readonly tlmChoose = output<number>();
}
