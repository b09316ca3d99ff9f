import {
  ChangeDetectionStrategy,
  Component,
  computed,
  type DoCheck,
  effect,
  inject,
  input,
  type OnInit,
  output,
  signal,
  untracked,
  viewChild,
} from '@angular/core';
import { type AbstractControl, ControlContainer, ReactiveFormsModule, Validators } from '@angular/forms';
import { TranslatePipe } from '@ngx-translate/core';
import { TableInputFieldType, type TableViewItem } from '@app/interaction/display/table-view-item';
import { FieldFormArray, FieldFormControl, findControl, FormUpdateMode } from '../forms/model';
import { InnerHTMLDirective } from '../page/html/inner-html.directive';
import { LongListComponent } from '../page/long-list/long-list.component';
import { rowHeight } from './row-layout';
import { TableClickArea, TableViewBase } from './table-view-base';
import { TableViewCellComponent } from './table-view-cell.component';

/** A table to fill in: each row with a field has a control, at the row's position in a form array of the page's form. */
@Component({
  selector: 'tlm-input-table-view',
  imports: [InnerHTMLDirective, LongListComponent, ReactiveFormsModule, TableViewCellComponent, TranslatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './input-table-view.component.html',
  styleUrl: './table-view.css',
})
export class InputTableViewComponent extends TableViewBase implements OnInit, DoCheck {
  /** The name of the form array; a dotted path reaches a nested one. */
  readonly name = input<string | null>();
  readonly clickArea = input<TableClickArea>(TableClickArea.BUTTON);
  readonly tlmCheckboxSelectionChange = output<TableViewItem>();
  readonly tlmInputBlur = output<AbstractControl>();
  readonly tlmFormSetupComplete = output<FieldFormArray>();

  /** Of a row with a short title whose field is not shown. */
  protected readonly rowHeight = computed(() => {
    const [row] = this.rows();
    return row ? rowHeight({ ...row, titleLines: 1 }, this.itemEntryIndexMap(), this.rowOptions()) : 0;
  });

  private readonly list = viewChild.required(LongListComponent);
  private readonly array = signal(new FieldFormArray<AbstractControl>([], ''));

  private readonly container = inject(ControlContainer, { optional: true });
  private isSetUp = false;

  constructor() {
    super();
    effect(() => {
      const rows = this.rows();
      untracked(() => this.setupForm(rows));
    });
  }

  get formArray(): FieldFormArray {
    return this.array();
  }

  /** Scrolls to a row. */
  showRow(position: number): void {
    this.list().showRow(position);
  }

  ngOnInit(): void {
    this.bind();
    this.setupForm(this.rows());
  }

  /** A page may exchange its form under a table that stays. */
  ngDoCheck(): void {
    if (this.bind()) {
      this.isSetUp = false;
      this.setupForm(this.rows());
    }
  }

  private bind(): boolean {
    const control = findControl(this.container?.control, this.name() ?? '');
    if (!control || control === this.formArray) {
      return false;
    }
    this.array.set(control as FieldFormArray);
    return true;
  }

  protected override copyItem(item: TableViewItem, position: number): TableViewItem {
    const copy = super.copyItem(item, position);
    copy.index ??= position;
    copy.id ??= position;
    if (copy.selectable) {
      copy.selected ??= false;
    }
    return copy;
  }

  /** The first rows get controls of their own; rows that take their places later keep them. */
  private setupForm(rows: readonly TableViewItem[]): void {
    if (!rows.length) {
      return;
    }
    const added = rows.slice(this.formArray.length, rows.findLastIndex(({ inputField }) => inputField) + 1);
    if (!this.isSetUp) {
      rows.slice(0, this.formArray.length).forEach((row, position) => {
        if (row.inputField) {
          this.formArray.setControl(position, this.createItemFormControl(row), { emitEvent: false });
        }
      });
    }
    // One by one, each would have the whole form checked again.
    this.formArray.push(
      added.map((row) => this.createItemFormControl(row)),
      { emitEvent: false },
    );
    if (!this.isSetUp || added.length) {
      this.formArray.updateValueAndValidity();
    }
    if (!this.isSetUp) {
      this.isSetUp = true;
      this.tlmFormSetupComplete.emit(this.formArray);
    }
  }

  /** A row without a field leaves its place empty, so that every control stands at the position of its row. */
  private createItemFormControl({ id, name, inputField }: TableViewItem): FieldFormControl {
    if (!inputField) {
      return new FieldFormControl(null);
    }
    const isSelect = inputField.type === TableInputFieldType.SELECT;
    const fieldName = name ? `${name}[${id}]` : String(id);
    return new FieldFormControl(inputField.value ?? null, fieldName, inputField.label, {
      updateOn: isSelect ? FormUpdateMode.SUBMIT : (inputField.updateOn ?? FormUpdateMode.BLUR),
      validators: inputField.required ? Validators.required : null,
    });
  }
}
