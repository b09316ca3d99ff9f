/*
 * Checks the HTML that a form field turns into when a text of the server shows it. Each test
 * describes a small read-only field, has it formatted and passes the markup through the sanitizer,
 * so the assertions look at the elements that reach the page and not at the raw string. The cases
 * cover boxes with one value, lists of choices, tables and types that leave no markup.
 */
import { TestBed } from '@angular/core/testing';
import { provideTranslateService } from '@ngx-translate/core';
import { FormatDate } from '@app/base/formatting';
import { cleanMarkup } from '@app/base/helpers/html-sanitizer';
import { toFormSectionField, type DynamicFormField } from '@app/interaction/server-form';
import { FormFieldFormatter } from './form-field-formatter';

describe('fields inside a text', () => {
  beforeEach(() => {
    TestBed.configureTestingModule({ providers: [provideTranslateService({ lang: 'en' })] });
  });

  // The defaults stand before the spread, so a test can replace them, as the one with a blank
  // label does. The host itself is returned, so that a field without output can be told by its
  // empty `innerHTML`.
  const format = (field: DynamicFormField, code?: string): HTMLElement => {
    const host = document.createElement('div');
    const model = toFormSectionField({ name: 'F', label: 'Label', readonly: true, ...field });
    // What is not allowed in a text of the server is gone from the page.
    host.append(cleanMarkup(TestBed.inject(FormFieldFormatter).formatFormField(model, code), false));
    return host;
  };
  // Object keys are strings at run time while the tests choose with the number 2, so the match has
  // to hold across both types.
  const members = { 1: 'One', 2: 'Two' };

  it.each<[string, DynamicFormField, string, string]>([
    ['a text', { input: true, value: '"a" & <b>' }, 'input', '"a" & <b>'],
    ['a masked text', { input: true, displayValue: '•• 21' }, 'input', '•• 21'],
    [
      'a day',
      { $type: 'FieldOfDate', input: true, value: new Date(2026, 2, 1) },
      'input',
      FormatDate(new Date(2026, 2, 1)),
    ],
    ['a choice', { $type: 'XOfNumber', members, value: 2 }, 'select', 'Two'],
    ['an unknown choice', { members, value: 'x' }, 'select', ''],
  ])('show %s in a box', (_, field, kind, value) => {
    // A select is expected as an input too: the title of the chosen option stands in it, and only
    // the class tells the kinds apart. An unknown code leaves the box empty instead of showing the
    // code.
    const box = format(field).firstElementChild;
    const input = box?.querySelector<HTMLInputElement>('.input-line-wrapper input.input-field');
    expect(box?.className).toBe(`tlm-form-field ${kind} disabled`);
    expect([input?.value, input?.disabled, input?.id]).toEqual([value, true, 'F']);
    expect(box?.querySelector('label')?.htmlFor).toBe('F');
  });

  it('leave out a label of blanks', () => {
    expect(format({ input: true, label: ' &nbsp; ' }).querySelector('label')).toBeNull();
  });

  it('show the choices with the chosen one, or one alone', () => {
    const field = { $type: 'XOfNumber', members, value: 2, multiSelectType: 'SINGLE_EXPANDED' } as const;
    const boxes = (host: HTMLElement) =>
      [...host.querySelectorAll('input')].map(({ value, checked }) => [value, checked]);
    expect(boxes(format(field))).toEqual([
      ['1', false],
      ['2', true],
    ]);
    // The value is still 2, so the one option left by code '1' is unchecked.
    const single = format(field, '1');
    expect(boxes(single)).toEqual([['1', false]]);
    expect(single.firstElementChild?.className).toBe('tlm-form-field radio single');
  });

  it('show the rows of a table with what they hold', () => {
    const columns = [
      { name: 'sell', label: 'Sell', input: true, $type: 'ColumnFieldOfBoolean' },
      { name: 'plan', label: 'Plan' },
      { name: 'price', label: 'Price' },
    ];
    const items = format({
      columns,
      members: [
        { sell: true, plan: 'A' },
        { plan: 'B', price: 3 },
      ],
    });
    const rows = [...items.querySelectorAll('.tlm-form-field.table > .item')];
    // A column without a value gets no row: the first member brings only `plan`, the second `plan`
    // and `price`. The input column is not counted among them, and a member without `sell` still
    // gets its checkbox, unchecked.
    expect(rows.map((row) => row.querySelectorAll('.row').length)).toEqual([1, 2]);
    expect(rows.map((row) => row.querySelector('input')?.checked)).toEqual([true, false]);
    expect(rows[0].querySelector('label')?.textContent).toBe('Sell');
  });

  it.each(['FieldOfPhone', 'GraphicalMultiField'])('do not show a %s', ($type) => {
    expect(format({ $type, input: true, value: '1' }).innerHTML).toBe('');
  });
});
