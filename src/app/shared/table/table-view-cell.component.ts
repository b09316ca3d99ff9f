/*
 * Turns one row and the table's shared layout into the values its template shows, and reports taps
 * and finished input to the table. Everything shown is computed from the inputs by the same
 * functions that compute row heights, so a drawn row and its computed height rest on the same
 * rules. The title height is passed on in rems, 40 pixels becoming 2.5, so it grows with the
 * letters. Only leaving an input field writes to the row.
 */
import { ChangeDetectionStrategy, Component, computed, input, output } from '@angular/core';
import type { AbstractControl } from '@angular/forms';
import { TranslatePipe } from '@ngx-translate/core';
import { formatted } from '@app/base/formatting';
import type { TableViewItem } from '@app/interaction/display/table-view-item';
import { CheckboxComponent } from '../forms/checkbox/checkbox.component';
import { InputComponent } from '../forms/input/input.component';
import { InputType } from '../forms/input/input-type';
import { SelectComponent } from '../forms/select/select.component';
import { InlineFieldErrorComponent } from '../forms/validation/inline-field-error.component';
import { AmountComponent } from '../page/amount/amount.component';
import { AnimationDirective } from '../page/animations/animation.directive';
import { HelpActionComponent } from '../page/cards/help-action.component';
import { IconComponent } from '../page/icon/icon.component';
import { FormattedPipe } from '../page/pipes/formatted.pipe';
import {
  hidesEntries,
  isPosition,
  mostTitleLines,
  secondaryEntries,
  titleHeight,
  type ItemEntryIndexMap,
  type RowOptions,
} from './row-layout';
import { TableTextComponent } from './table-text.component';
import { TableClickArea } from './table-view-base';

/**
 * Shared by all cells, so that no two of them get the same id.
 */
let lastNumber = 0;

/** One row of a table: its title line, the field to fill in, and its further entries. */
@Component({
  selector: 'tlm-table-view-cell',
  imports: [
    AmountComponent,
    AnimationDirective,
    CheckboxComponent,
    FormattedPipe,
    HelpActionComponent,
    IconComponent,
    InlineFieldErrorComponent,
    InputComponent,
    SelectComponent,
    TableTextComponent,
    TranslatePipe,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './table-view-cell.component.html',
  styleUrl: './table-view-cell.component.css',
  host: {
    '[class.total]': 'item().totalItem',
    '[class.disabled]': 'item().disabled',
    '[class.clickable]': 'item().clickable',
  },
})
export class TableViewCellComponent {
  readonly item = input.required<TableViewItem>();
  readonly itemEntryIndexMap = input.required<ItemEntryIndexMap>();
  /**
   * Has to agree with the options the layout was made with, or the sign for hidden entries won't
   * match the lines shown.
   */
  readonly options = input.required<RowOptions>();
  /** The rows of a long table lie at places that are computed; others are as tall as what they say. */
  readonly hasComputedHeight = input(true);
  readonly clickArea = input<TableClickArea>(TableClickArea.FULL);
  /** What the row's field writes to. */
  readonly control = input<AbstractControl | null>();
  readonly tlmClick = output<{ item: TableViewItem }>();
  readonly tlmCheckboxSelectionChange = output<TableViewItem>();
  readonly tlmInputBlur = output<AbstractControl>();

  protected readonly id = `tlm-table-view-cell-${lastNumber++}`;
  /** In rems. */
  protected readonly titleHeight = computed(() =>
    this.hasComputedHeight() ? titleHeight(this.item(), this.itemEntryIndexMap(), this.options()) / 16 : null,
  );
  /**
   * The upper limit, one more in a narrow table; a row that knows its own `titleLines` may reserve
   * less height.
   */
  protected readonly titleLines = computed(() => mostTitleLines(this.options()));
  /**
   * Position 0 is a valid title, so this can't be a plain truth check; null and negative positions
   * mean none.
   */
  protected readonly hasTitle = computed(() => isPosition(this.itemEntryIndexMap().primaryEntryIndex));
  protected readonly hasMainValue = computed(() => isPosition(this.itemEntryIndexMap().mainValueIndex));
  protected readonly title = computed(() => this.entryAt(this.itemEntryIndexMap().primaryEntryIndex)?.value);
  protected readonly mainEntry = computed(() => this.entryAt(this.itemEntryIndexMap().mainValueIndex));
  /**
   * A label alone is enough, as a main entry may have one without a value.
   */
  protected readonly hasMainText = computed(() => !!formatted(this.mainEntry()?.value) || !!this.mainEntry()?.label);
  protected readonly lines = computed(() => secondaryEntries(this.item(), this.itemEntryIndexMap()));
  protected readonly hidesEntries = computed(() => hidesEntries(this.item(), this.itemEntryIndexMap(), this.options()));
  protected readonly opensMore = computed(() => !!this.item().children?.length || !!this.item().clickable);
  /**
   * Plain strings are wrapped, so that every message is an object.
   */
  protected readonly messages = computed(() =>
    (this.item().messages ?? []).map((message) => (typeof message === 'string' ? { text: message } : message)),
  );
  protected readonly fieldName = computed(() => String(this.item().index));
  /**
   * A disabled row disables its field, even when the field itself isn't.
   */
  protected readonly isFieldDisabled = computed(() => !!this.item().inputField?.disabled || !!this.item().disabled);

  /** A tap on the main value reaches the row around it too: each table listens to one of the two. */
  protected tap(area: TableClickArea): void {
    // With the area set to the button, a tap elsewhere on the row emits nothing; with the full
    // row, the button's own call is dropped, so one tap isn't reported twice.
    if (area === this.clickArea()) {
      this.tlmClick.emit({ item: this.item() });
    }
  }

  /**
   * Without a control or a field there is nothing to store, and no blur is reported.
   */
  protected leaveInput(): void {
    const control = this.control();
    const { inputField } = this.item();
    if (control && inputField) {
      const isNumber = inputField.inputType === InputType.NUMBER;
      // Written into the row's existing field object before the event, so listeners already find
      // the new value there. The row stays the same object, so this alone makes no computed value
      // run again. For number fields, `Number` turns an empty text into 0 and a text that is no
      // number into NaN.
      inputField.value = isNumber ? Number(control.value) : control.value;
      this.tlmInputBlur.emit(control);
    }
  }

  /**
   * Gives null when the layout has no such position, and undefined when this row is too short for
   * it; callers treat both as nothing to show.
   */
  private entryAt(position: number | null) {
    return isPosition(position) ? this.item().entries?.[position] : null;
  }
}
