/*
 * Writes form fields as HTML text: as a bare value, a box, a list of choices or a table. Each
 * class receives its field on construction and builds the whole markup in one call of `format`,
 * using the base class for labels, inputs, translation and the disabled state. Nothing is kept
 * between calls, so the text reflects the field at the time of the call.
 */
import type { TranslateService } from '@ngx-translate/core';
import { TableInputFieldType, type TableViewItem } from '@app/interaction/display/table-view-item';
import { buildTableItems, FormSectionFieldType, type FormSectionField } from '@app/interaction/server-form';
import { classNames, FieldHtmlFormatter } from './field-html-formatter';

/** The value alone. */
export class InlineFieldHtmlFormatter extends FieldHtmlFormatter {
  format(): string {
    return this.getDisplayText();
  }
}

/** A box with the value in it. */
export class InputFieldHtmlFormatter extends FieldHtmlFormatter {
  format(): string {
    const { type, label, name } = this.field;
    // The kind ends up as CSS class and as type of the input element. A date is therefore drawn as
    // a plain input that can hold the formatted text.
    const kind = type === FormSectionFieldType.DATE ? FormSectionFieldType.INPUT : type;
    return this.getBox(kind, label, this.getShownValue(), name, this.getFieldDisabledAttr());
  }

  private getShownValue(): string {
    const { type, items, value } = this.field;
    // A selection holds a code, but the reader needs its title: value 'A' with an item 'A' titled
    // 'Sell' shows the translation of 'Sell'. The comparison is strict, so the number 1 does not
    // match the code '1'; without a match the box is empty.
    if (type !== FormSectionFieldType.SELECT) {
      return this.getDisplayText();
    }
    return this.translate(items?.find(({ code }) => code === value)?.title);
  }
}

/** Check boxes or radio buttons; with a code only that one. */
export class ChoiceListFieldHtmlFormatter extends FieldHtmlFormatter {
  constructor(
    field: FormSectionField,
    translateService: TranslateService,
    private readonly selectedCode?: string | null,
  ) {
    super(field, translateService);
  }

  format(): string {
    const { type, name, items, value } = this.field;
    // An empty or missing selected code shows all items. Codes are compared as text, so the code 1
    // is found by '1'.
    const shown = (items ?? []).filter(({ code }) => !this.selectedCode || String(code) === this.selectedCode);
    // A single value is treated as a list of one, which lets check boxes and radio buttons share
    // the test below.
    const chosen = (Array.isArray(value) ? value : [value]).map(String);
    const classes = classNames('tlm-form-field', type, shown.length > 1 ? '' : 'single');
    return shown
      .map(({ code, title }, position) => {
        // The code is part of the id because one field may be written several times: 'way' gives
        // 'wayA0' and 'wayB0', both at position 0. Equal ids would tie a label to the wrong input.
        const id = `${name}${this.selectedCode ?? ''}${position}`;
        const checked = chosen.includes(String(code)) ? 'checked' : '';
        const input = this.getInputElement(type, code, id, checked, this.getFieldDisabledAttr());
        return `<div class="${classes}"><div class="field-item">${input}${this.getLabelElement(title, id)}</div></div>`;
      })
      .join('');
  }
}

/** The rows one below the other, each with its values. */
export class TableFieldHtmlFormatter extends FieldHtmlFormatter {
  /**
   * Input fields of other types get no box in a row.
   */
  private readonly boxes: unknown[] = [TableInputFieldType.SELECT, TableInputFieldType.INPUT];

  format(): string {
    const rows = buildTableItems(this.field).map((row) => this.formatRow(row));
    return `<div class="tlm-form-field table">${rows.join('')}</div>`;
  }

  private formatRow(row: TableViewItem): string {
    const entries = (row.entries ?? [])
      .filter((entry, position) => position !== this.field.primaryEntryIndex && entry?.value != null)
      .map(
        (entry) =>
          `<div class="row"><span class="label">${this.translate(entry?.label)}</span>` +
          `<span class="value">${this.getDisplayText(entry?.value)}</span></div>`,
      );
    // Sums without a word would read as one more row.
    const total = row.totalItem ? `<p class="total">${this.translate('global.label.Total')}</p>` : '';
    return `<div class="item">${total}${this.formatMarker(row)}${this.formatInput(row)}${entries.join('')}</div>`;
  }

  private formatMarker(row: TableViewItem): string {
    if (!row.selectable) {
      return '';
    }
    // The extra word keeps this id apart from that of the row's input box, which joins the same
    // two names without it.
    const id = `${this.field.name}SELECTOR${row.controlName}`;
    const checked = row.selected ? 'checked' : '';
    const input = this.getInputElement('checkbox', 'Y', id, checked, this.getDisabledStr(!!row.disabled));
    // The primary entry labels the check box; without an index the first entry does. If it is
    // blank, the box stands without a label.
    const title = row.entries?.[this.field.primaryEntryIndex ?? 0]?.value as string | null | undefined;
    return (
      `<div class="tlm-form-field checkbox"><div class="field-item">` +
      `${input}${this.getLabelElement(title, id)}</div></div>`
    );
  }

  private formatInput({ inputField, controlName }: TableViewItem): string {
    // Rows without an input field, as well as types that have no box, add nothing to the row.
    if (!inputField || !this.boxes.includes(inputField.type)) {
      return '';
    }
    const { type = '', label, value, disabled } = inputField;
    return this.getBox(type, label, value, `${this.field.name}${controlName}`, this.getDisabledStr(!!disabled));
  }
}
