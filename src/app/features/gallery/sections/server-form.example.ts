/*
 * Puts together a sample form as plain data, in the shape in which the server describes one. Small
 * parts such as `entered`, `columns` and `rows` are shared by several fields and tables, so a
 * change to one of them shows in more than one place. The finished form has four sections: a text
 * with marks for its fields, a list of fields, tables under an accordion title and a section for
 * print.
 */
import type { DynamicForm, DynamicFormColumn, DynamicFormField } from '@app/interaction/server-form';

/**
 * Spread first into a field, so that a property written after it would win. Fields that are only
 * shown, such as VEST and NOTE, leave it out and set `visible` alone.
 */
const entered = { visible: true, input: true };
/**
 * The amount is carried as it is given and not scaled by the precision: `francs(4768)` holds the
 * amount 4768.
 */
const francs = (amount: number) => ({
  $type: 'Value',
  amount,
  precision: 100,
  unit: { $type: 'Currency', code: 'CHF', symbol: 'CHF', precision: 100 },
});
/**
 * Shared by four tables. RELEASED uses this very array, the other three spread it and add a column
 * of their own for input. The names are the keys under which a row holds its values, so they must
 * match those in `rows`.
 */
const columns: DynamicFormColumn[] = [
  { $type: 'ColumnFieldOfString', name: 'plan', label: 'Plan' },
  { $type: 'ColumnFieldOfInteger', name: 'shares', label: 'Shares', totaling: true },
  { $type: 'ColumnFieldOfNumber', name: 'value', label: 'Value', totaling: true },
];
/**
 * The `map` gives each row its own `ways`, the choices that the column `pay` looks up through its
 * `memberSource`; SELL and CASH there are also the values that `pay` takes. The third row has null
 * for `pay` and `sell`, so it starts without an answer. The two rows of Share Savings 2025 are not
 * neighbours, which gives `groupBy` something to do: together they have 64 + 16 = 80 shares worth
 * 4768 + 1192 = 5960. With the other plan the totals are 200 shares and 14900.
 */
const rows = [
  { plan: 'Share Savings 2025', shares: 64, value: francs(4768), pay: 'SELL', sell: true },
  { plan: 'Leadership Award', shares: 120, value: francs(8940), pay: 'CASH', sell: false },
  { plan: 'Share Savings 2025', shares: 16, value: francs(1192), pay: null, sell: null },
].map((row) => ({ ...row, ways: { SELL: 'Sell shares', CASH: 'Pay in cash' } }));
/**
 * Ordered from sad to happy. `Object.fromEntries` turns each name into both key and text of a
 * member, and as string keys keep the order in which they were added, the scale stays in this
 * order.
 */
const faces = ['very-sad-face', 'sad-face', 'neutral-face', 'happy-face', 'very-happy-face'];

/** Every kind of field that the server can describe. */
const fields: DynamicFormField[] = [
  {
    ...entered,
    $type: 'FieldOfString',
    name: 'CITY',
    label: 'Place of birth',
    hint: 'As in your passport',
    mandatory: true,
  },
  {
    ...entered,
    $type: 'FieldOfString',
    name: 'TAX_ID',
    label: 'Tax number',
    displayValue: '•••• •21',
    mandatory: true,
  },
  {
    ...entered,
    $type: 'FieldOfString',
    name: 'POSTCODE',
    label: 'Postcode',
    maxLength: 8,
    validationExpression: '^[0-9]{4}$',
    validationMessage: 'A Swiss postcode has four digits.',
  },
  {
    ...entered,
    $type: 'FieldOfNumber',
    name: 'PERCENT',
    label: 'Percentage to sell',
    precision: 100,
    min: 1,
    max: 100,
  },
  { ...entered, $type: 'FieldOfNumber', name: 'CHILDREN', label: 'Number of children', precision: 1, value: 2 },
  { ...entered, $type: 'FieldOfDate', name: 'BIRTH', label: 'Date of birth', value: '1984-05-17', max: '2008-12-31' },
  { ...entered, $type: 'FieldOfPhone', name: 'PHONE', label: 'Phone number', value: '+41446681800' },
  { ...entered, $type: 'TextAreaFieldOfString', name: 'REMARKS', label: 'Remarks', maxLength: 200, maxRows: 4 },
  {
    ...entered,
    $type: 'MultiFieldOfString',
    name: 'COUNTRY',
    label: 'Country of tax residence',
    hint: 'Where you pay taxes on your worldwide income',
    members: { CH: 'Switzerland', DE: 'Germany', FR: 'France' },
    value: 'CH',
    searchHint: 'Search a country',
    mandatory: true,
  },
  {
    ...entered,
    $type: 'MultiFieldOfNumber',
    name: 'METHOD',
    label: 'How do you want to pay the taxes?',
    multiSelectType: 'SINGLE_EXPANDED',
    members: {
      1: { name: 'Sell shares', description: 'We sell as many as the taxes take.' },
      2: { name: 'Pay in cash', description: 'You transfer the amount within ten days.' },
    },
    value: 1,
  },
  {
    ...entered,
    $type: 'MultiFieldOfString',
    name: 'INCOME',
    label: 'What income do you have?',
    multiSelectType: 'MULTIPLE',
    members: { SALARY: 'Salary', RENT: 'Rent', DIVIDENDS: 'Dividends' },
    values: ['SALARY'],
    mandatory: true,
  },
  {
    ...entered,
    $type: 'GraphicalMultiFieldOfString',
    name: 'MOOD',
    label: 'How easy was it?',
    members: Object.fromEntries(faces.map((face) => [face, face])),
  },
  { $type: 'FieldOfDate', name: 'VEST', label: 'Vesting date', visible: true, value: '2026-03-01' },
  { $type: 'FieldOfText', name: 'NOTE', visible: true, value: '<p>A text of the <b>server</b> without a field.</p>' },
];

/**
 * Three ways to ask for something in each row: a choice, a checkbox and a number. The checkbox
 * stands before the shared columns, the other two after them. No row has a `quantity`, so that
 * column starts empty, and its table takes only the first two rows, with 64 + 120 = 184 shares.
 */
const tables: DynamicFormField[] = [
  {
    $type: 'TableField',
    name: 'WAYS',
    label: 'One way for each allocation',
    visible: true,
    groupBy: 'plan',
    members: rows,
    columns: [
      ...columns,
      {
        $type: 'DynamicMultiFieldOfString',
        name: 'pay',
        label: 'Taxes',
        input: true,
        visible: true,
        mandatory: true,
        memberSource: 'ways',
      },
    ],
  },
  {
    $type: 'TableField',
    name: 'SELL',
    label: 'Allocations to sell',
    visible: true,
    members: rows,
    columns: [
      { $type: 'ColumnFieldOfBoolean', name: 'sell', label: 'Sell now', input: true, visible: true },
      ...columns,
    ],
  },
  {
    $type: 'TableField',
    name: 'QUANTITIES',
    label: 'Shares to sell',
    visible: true,
    members: rows.slice(0, 2),
    columns: [
      ...columns,
      { $type: 'ColumnFieldOfInteger', name: 'quantity', label: 'Quantity', input: true, visible: true },
    ],
  },
];

/**
 * Each `##NAME##` marks the place of the field with that name in the section TEXT, so renaming a
 * field means changing its mark too. CHOICE stands here twice: the part after the colon is the key
 * of one member, so its two options appear at different places, on either side of the divider, and
 * are still one field with one answer.
 */
const content = `
  <h2>Your election</h2>
  <p>On ##VEST## your shares are released. We have ##EMAIL## as your address.</p>
  <p>Your bank account:</p>##ACCOUNT##
  <p>Your allocations:</p>##RELEASED##
  <p>You agreed to:</p>##TERMS##
  <p>Choose what happens then.</p>##CHOICE:A##
  <!-- SECTION_DIVIDER -->
  <p>Or, if you would rather wait:</p>##CHOICE:B##`;

/**
 * VEST exists in TEXT and in FIELDS, with the same date in both. EMAIL has null as its value and
 * only a masked text to display. ACCOUNT, RELEASED and TERMS are read-only within a form that can
 * otherwise be filled in.
 */
export const exampleForm: DynamicForm = {
  messages: {
    entries: [
      { type: 'INFO', text: 'You can change your answers until 28 February.' },
      { type: 'WARNING', text: 'Your tax number has not been confirmed yet.' },
    ],
  },
  sections: {
    TEXT: {
      content,
      fields: [
        { $type: 'FieldOfDate', name: 'VEST', visible: true, value: '2026-03-01' },
        { $type: 'FieldOfString', name: 'EMAIL', visible: true, value: null, displayValue: 'a•••@brenholt.example' },
        {
          ...entered,
          $type: 'FieldOfString',
          name: 'ACCOUNT',
          label: 'Account',
          readonly: true,
          value: 'CH93 0076 2011 6238 5295 7',
        },
        { $type: 'TableField', name: 'RELEASED', visible: true, readonly: true, members: rows.slice(0, 2), columns },
        {
          $type: 'MultiFieldOfString',
          name: 'TERMS',
          visible: true,
          readonly: true,
          multiSelectType: 'MULTIPLE',
          members: { PLAN: 'The rules of the plan', MAIL: 'Letters by e-mail' },
          values: ['PLAN'],
        },
        {
          ...entered,
          $type: 'MultiFieldOfString',
          name: 'CHOICE',
          label: 'Election',
          multiSelectType: 'SINGLE_EXPANDED',
          members: { A: 'Sell everything at once', B: 'Keep my shares' },
          mandatory: true,
        },
      ],
    },
    FIELDS: { fields },
    TABLES: { accordionData: { title: 'Your allocations', expanded: true }, fields: tables },
    PAPER: { mode: 'PRINT', content: 'Only on paper' },
  },
};
