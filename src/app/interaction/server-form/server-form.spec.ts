/*
 * Checks how the server's description of a field turns into what a form shows: first the choice of
 * its kind, then its model, then the rows of a table. The fields are bare objects holding just the
 * keys that a case is about, so an expectation shows what those keys decide. Table rows are mostly
 * read through the finished field, because their order, their total and the position of their
 * title are worked out together.
 */
import {
  buildTableItems,
  createContentField,
  getFormSectionFieldType,
  toFormSectionField,
  type DynamicFormField,
  type FormSectionField,
} from './index';

const members = { A: 'One' };
const columns = [{ name: 'plan' }];

describe('kind of a server field', () => {
  // For columns and members it is enough that the key is there: columns: null still makes a table
  // and members: null a select. With GraphicalMultiFieldOfString the values decide, not the keys:
  // 2: 'dislike' keeps the icons, as does an empty list, while another text such as 'No' gives
  // buttons.
  it.each<[DynamicFormField, string]>([
    [{ columns, members: [], $type: 'GraphicalMultiField' }, 'table'],
    [{ columns: null }, 'table'],
    [{ $type: 'GraphicalMultiFieldOfString', members: { like: 'like', 2: 'dislike' } }, 'iconRadio'],
    [{ $type: 'GraphicalMultiFieldOfString', members: {} }, 'iconRadio'],
    [{ $type: 'GraphicalMultiFieldOfString', members: { like: 'like', no: 'No' } }, 'button'],
    [{ $type: 'GraphicalMultiFieldOfString' }, 'button'],
    [{ members, multiSelectType: 'MULTIPLE' }, 'checkbox'],
    [{ members, multiSelectType: 'SINGLE_EXPANDED' }, 'radio'],
    [{ members, multiSelectType: 'SINGLE_COLLAPSED' }, 'select'],
    [{ members: null }, 'select'],
    [{ $type: 'FieldOfDate', input: true }, 'date'],
    [{ $type: 'FieldOfDate', input: false }, 'inline'],
    [{ $type: 'FieldOfPhone', input: true }, 'phone'],
    [{ $type: 'TextAreaFieldOfString', input: true }, 'textarea'],
    [{ $type: 'TextAreaFieldOfString' }, 'inline'],
    [{ $type: 'FieldOfText' }, 'text'],
    [{ $type: 'FieldOfText', input: true }, 'input'],
    [{}, 'inline'],
  ])('%j: %s', (field, type) => expect(getFormSectionFieldType(field)).toBe(type));
});

describe('model of a server field', () => {
  it('is required and visible only when the server says so outright', () => {
    const model = (field: object) => toFormSectionField(field as DynamicFormField, true);
    // The text 'true' is not the value true, so the field stays hidden.
    expect(model({ visible: 'true', mandatory: true, readonly: true })).toMatchObject({
      visible: false,
      required: false,
    });
    expect(model({ visible: true, mandatory: true, disabled: true })).toMatchObject({ visible: true, required: false });
    // The field itself says nothing of readonly, so this true comes from outside it and leaves
    // mandatory in force, unlike disabled above.
    expect(model({ mandatory: true })).toMatchObject({ required: true, readonly: true });
  });

  it('lists the choices, whole numbers first, and turns the codes of numbers into numbers', () => {
    // JavaScript lists whole-number keys first in rising order and the others as written, so b,
    // 10, a, 2 is read as 2, 10, b, a. Both null and '' as a title fall back to the code.
    const choices = { b: '', 10: 'Ten', a: { name: 'An A', description: 'The first' }, 2: null };
    const ofText = toFormSectionField({ $type: 'MultiFieldOfString', members: choices });
    expect(ofText.items).toEqual([
      { code: '2', title: '2', subtitle: null },
      { code: '10', title: 'Ten', subtitle: null },
      { code: 'b', title: 'b', subtitle: null },
      { code: 'a', title: 'An A', subtitle: 'The first' },
    ]);
    // Keys read from an object are texts, so a field of numbers needs '2' turned back into 2.
    const ofNumber = toFormSectionField({ $type: 'MultiFieldOfNumber', members: { 2: 'Two' } });
    expect(ofNumber.items?.[0].code).toBe(2);
    expect(toFormSectionField({ members: choices, multiSelectType: 'MULTIPLE' }).value).toEqual([]);
  });

  it('reads a day without a time as that day, wherever the participant is', () => {
    const birth = toFormSectionField({
      $type: 'FieldOfDate',
      input: true,
      value: '1984-05-17',
      max: '2008-12-31',
      precision: 1,
    });
    // Months count from 0, so 4 is May and 11 is December. Date alone would read '1984-05-17' as
    // midnight UTC, which is still 16 May west of Greenwich.
    expect(birth).toMatchObject({ value: new Date(1984, 4, 17), max: new Date(2008, 11, 31), precision: null });
    expect(toFormSectionField({ $type: 'FieldOfString', input: true, value: '1984-05-17' }).value).toBe('1984-05-17');
  });
});

describe('rows of a table field', () => {
  const table = (field: DynamicFormField) => toFormSectionField({ name: 'T', ...field });
  // Null marks an entry that a row lacks, so a column that slipped out of place would show up.
  const values = ({ tableItems }: FormSectionField) =>
    tableItems?.map(({ entries }) => entries?.map((entry) => entry?.value ?? null));

  it('are grouped and summed by their columns, whatever a row leaves out', () => {
    // The check box column is written second but moves to the front, which puts plan at position 2
    // and shares at 3. The second and third members leave out keys on purpose.
    const field = table({
      groupBy: 'plan',
      columns: [
        { name: 'note', label: 'Note' },
        { name: 'sell', label: 'Sell', input: true, $type: 'ColumnFieldOfBoolean' },
        { name: 'plan' },
        { name: 'shares', totaling: true },
      ],
      members: [
        { note: 'x', plan: 'A', shares: 1, sell: true },
        { plan: 'B', shares: 2, sell: false },
        { plan: 'A', shares: 4 },
      ],
    });
    expect(field).toMatchObject({ primaryEntryIndex: 0, mainValueIndex: null });
    // Grouping by plan brings the third member up beside the first. The total adds 1 + 4 + 2 = 7,
    // and its title takes the primary position, 0.
    expect(values(field)).toEqual([
      ['Sell', 'x', 'A', 1],
      ['Sell', null, 'A', 4],
      ['Sell', null, 'B', 2],
      ['global.label.Total', null, null, 7],
    ]);
    // The id keeps the member's place in the server's list, while controlName follows the final
    // order: the third member has id 2 but controlName '1'. Without a value for sell it counts as
    // not selected.
    expect(field.tableItems).toMatchObject([
      { id: 0, controlName: '0', selected: true, groupItem: { title: 'A' } },
      { id: 2, controlName: '1', selected: false },
      { id: 1, controlName: '2', selected: false, groupItem: { title: 'B' } },
      { controlName: '3', totalItem: true },
    ]);
  });

  // A value on the column wins over the row's 'own', which stays when the column has none. Any
  // text in visible shows a column's input, unlike a field's visible, which must be true.
  it.each([
    [
      { $type: 'ColumnFieldOfInteger', value: 5 },
      { type: 'input', inputType: 'number', value: 5 },
    ],
    [{ $type: 'ColumnFieldOfNumber' }, { type: 'input', value: 'own' }],
    [{ $type: 'ColumnFieldOfString', mandatory: true }, { required: true }],
    [
      { $type: 'ColumnFieldOfString', mandatory: true, readonly: true },
      { required: false, disabled: true },
    ],
    [{ $type: 'ColumnFieldOfString', visible: 'when needed' }, { visible: true }],
    [
      { $type: 'DynamicMultiFieldOfString', memberSource: 'ways' },
      { type: 'select', value: 'own', lookupItems: [{ code: 'S', title: 'Sell' }] },
    ],
  ])('are filled in by %j', (column, inputField) => {
    const members = [{ quantity: 'own', ways: { S: 'Sell' } }];
    const field = table({ columns: [{ name: 'quantity', input: true, ...column }], members });
    expect(field.tableItems?.[0].inputField).toMatchObject(inputField);
  });

  it('need columns and members', () => {
    const field = table({ columns: [{ name: 'sell', input: true, $type: 'ColumnFieldOfBoolean' }] });
    expect(field.tableItems).toEqual([]);
    // Without members the rows are given up before the position is set, so undefined is as good as
    // null here.
    expect(field.primaryEntryIndex ?? null).toBeNull();
    expect(buildTableItems(createContentField('x'))).toEqual([]);
  });
});
