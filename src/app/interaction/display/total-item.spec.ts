import type { TableViewItem } from './table-view-item';
import { createTotalItem, groupAndTotalItems } from './total-item';

const row = (...values: unknown[]): TableViewItem => ({
  entries: values.map((value) => (value === undefined ? null : { value })),
});
const money = (amount: number, code = 'CHF', $type = 'Value') => ({
  $type,
  amount,
  precision: 100,
  unit: { $type: 'Currency', code },
});
const sums = (total: TableViewItem | null) => total?.entries?.map((entry) => entry?.value);

describe('total row', () => {
  it('adds up the chosen columns exactly', () => {
    const total = createTotalItem([row('A', 0.1, money(12.5)), row('B', 0.2, money(15.2)), row('C')], [2, 1, 1], 0);
    expect(total?.totalItem).toBe(true);
    expect(sums(total)).toEqual(['global.label.Total', 0.3, expect.objectContaining({ amount: 27.7 })]);
  });

  it('keeps the unit text of its column and counts described numbers by what they describe', () => {
    const described = (data: number) => ({ value: { $type: 'DescriptiveData', data }, label: 'shares' });
    const total = createTotalItem([{ entries: [described(3)] }, { entries: [described(4)] }], [0]);
    expect(total?.entries).toEqual([{ label: 'shares', value: 7 }]);
  });

  it('counts what has an amount, also when the first row has none', () => {
    const unknown = { ...money(0), amount: null };
    const sumOf = (...amounts: unknown[]) =>
      sums(
        createTotalItem(
          amounts.map((amount) => row(amount)),
          [0],
        ),
      )?.[0];
    expect(sumOf({ ...unknown, unit: null }, money(12.5), money(1))).toMatchObject({
      amount: 13.5,
      unit: { code: 'CHF' },
    });
    expect(sumOf(unknown, unknown)).toMatchObject({ amount: null });
  });

  it('has no sum of different currencies', () => {
    expect(sums(createTotalItem([row('A', money(1)), row('B', money(1, 'USD'))], [1], 0))).toEqual([
      'global.label.Total',
      null,
    ]);
  });

  it.each([
    ['no rows', [], [0]],
    ['no columns', [row(1)], []],
    ['a total already', [row(1), { totalItem: true }], [0]],
    ['a text in the first row', [row('–'), row(1)], [0]],
    ['prices', [row(money(74.5, 'CHF', 'SharePrice'))], [0]],
  ])('does not exist for %s', (_, rows, columns) => {
    expect(createTotalItem(rows, columns, 0)).toBeNull();
  });
});

describe('grouped rows', () => {
  const rows = [row('A', 1), row('B', 2), row('A', 3), row(undefined, 4)];

  it('stand under the text of their column, the total last', () => {
    const grouped = groupAndTotalItems(rows, [1], 0, 0);
    expect(grouped?.map(({ entries, groupItem }) => [entries?.[1]?.value, groupItem?.title])).toEqual([
      [1, 'A'],
      [3, undefined],
      [2, 'B'],
      [4, undefined],
      [10, undefined],
    ]);
    expect(rows[0]).not.toHaveProperty('groupItem');
  });

  it('keep a total that was among them', () => {
    const total = { totalItem: true, entries: [{ value: 'Sum' }] };
    expect(groupAndTotalItems([total, ...rows], [1], 0, 0)?.at(-1)).toBe(total);
    expect(groupAndTotalItems([total, ...rows], [1], 0)).toHaveLength(5);
  });
});
