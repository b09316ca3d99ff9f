import { ChangeDetectionStrategy, Component, input, output } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { FilterType, type FilterChip } from '@app/interaction/filters/filters.types';
import { CheckboxComponent } from '../../forms/checkbox/checkbox.component';
import { FilterGroupComponent } from './filter-group.component';

/** A group of chips as a list to tick. */
@Component({
  selector: 'tlm-type-filters',
  imports: [CheckboxComponent, FilterGroupComponent, TranslatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <tlm-filter-group
      [title]="title()"
      [canClear]="selectedTypeFilters().length > 0"
      (tlmClear)="tlmClearTypeFilters.emit(filterType.TYPE)"
    >
      @for (chip of typeFilters(); track chip.fieldName) {
        <!-- eslint-disable-next-line @angular-eslint/template/label-has-associated-control -- the box is inside -->
        <label>
          <tlm-checkbox
            name="type"
            [value]="chip.fieldName"
            [checked]="chip.isSelected"
            (tlmChange)="tlmTypeFilterSelected.emit(chip)"
          />
          <span>{{ filterItemPrefix() + chip.fieldName | translate }}</span>
        </label>
      }
    </tlm-filter-group>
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
  readonly title = input('global.title.TypeFilter');
  readonly typeFilters = input<readonly FilterChip[]>([]);
  readonly selectedTypeFilters = input<readonly FilterChip[]>([]);
  readonly filterItemPrefix = input('');
  readonly tlmTypeFilterSelected = output<FilterChip>();
  readonly tlmClearTypeFilters = output<FilterType>();

  protected readonly filterType = FilterType;
}
