import { ChangeDetectionStrategy, Component, input, output } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { DiscrepancyOptionType, type DiscrepancyOption } from '@app/store/npi-entry/npi-entry';
import { RadioComponent } from '@app/shared/forms/radio/radio.component';
import { FormattedPipe } from '@app/shared/page/pipes/formatted.pipe';

const subtitles: Record<DiscrepancyOptionType, string> = {
  [DiscrepancyOptionType.PARTICIPANT]: 'naturalPersonIdentifier.label.ProvidedByYou',
  [DiscrepancyOptionType.COMPANY]: 'naturalPersonIdentifier.label.ProvidedByYourCompany',
  [DiscrepancyOptionType.OTHER]: 'naturalPersonIdentifier.label.NoneCorrect',
};

/** What participant and company say, to choose from. */
@Component({
  selector: 'tlm-discrepancy-options',
  imports: [FormattedPipe, RadioComponent, TranslatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <ul class="rows" role="list">
      @for (option of options(); track option.type) {
        <li>
          <label class="row-item" [for]="name() + option.type">
            <tlm-radio
              [id]="name() + option.type"
              [name]="name()"
              [checked]="option.selected"
              [value]="option.type"
              (tlmChange)="tlmSelectOption.emit(option)"
            />
            <span>
              {{ option.value ? (option.value | formatted) : ('naturalPersonIdentifier.label.Other' | translate) }}
              <small class="P2">{{ subtitles[option.type] | translate }}</small>
            </span>
          </label>
        </li>
      }
    </ul>
  `,
  styles: `
    ul {
      margin: 0;
      padding: 0;
      list-style: none;
    }
    label {
      cursor: pointer;
    }
    small {
      display: block;
    }
  `,
})
export class DiscrepancyOptionsComponent {
  readonly name = input.required<string>();
  readonly options = input<readonly DiscrepancyOption[] | null>();
  readonly tlmSelectOption = output<DiscrepancyOption>();

  protected readonly subtitles = subtitles;
}
