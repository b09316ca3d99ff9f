import { ChangeDetectionStrategy, Component, input, output } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import type { FilterChip } from '@app/interaction/filters/filters.types';
import { CheckboxComponent } from '../../forms/checkbox/checkbox.component';

/** A group of chips as a list to tick. */
@Component({
  selector: 'tlm-type-filters',
  imports: [CheckboxComponent, TranslatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @for (chip of chips(); track chip.fieldName) {
      <!-- eslint-disable-next-line @angular-eslint/template/label-has-associated-control -- the box is inside -->
      <label>
        <tlm-checkbox
          name="type"
          [value]="chip.fieldName"
          [checked]="chip.isSelected"
          (tlmChange)="tlmFilterSelected.emit(chip)"
        />
        <span>{{ filterItemPrefix() + chip.fieldName | translate }}</span>
      </label>
    }
  `,
  styles: `
    label {
      display: flex;
      gap: 14px;
      align-items: center;
      min-height: 44px;
      cursor: pointer;
    }
    span {
      min-width: 0;
      overflow-wrap: break-word;
    }
  `,
})
export class TypeFiltersComponent {
  readonly chips = input.required<readonly FilterChip[]>();
  /** Makes a translation key of a chip's value. */
  readonly filterItemPrefix = input('');
  readonly tlmFilterSelected = output<FilterChip>();
}
