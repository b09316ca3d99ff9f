/*
 * Checks the value helpers of this folder through its index, mostly by tables of an input and the
 * result it must give. The pairs for equality are compared in both directions, so a result that
 * depends on which side comes first fails. DeepCopy and OnPropertyChange are checked by changing a
 * record and then looking at what the change left behind.
 */
import { From } from '../sequences';
import { DeepCopy, Equals, GetHashcode, GetType, OnPropertyChange } from '.';

describe('GetType', () => {
  // Without a "$type" of its own this class is named by its constructor, so an instance gives
  // "Order".
  class Order {}
  class PostedOrder {
    /**
     * Read from the constructor, not from the instance, and preferred to the class name: the
     * answer is "OrderRequest", not "PostedOrder".
     */
    static readonly $type = 'OrderRequest';
  }

  // The last rows reach the naming by shape. A "$type" of blanks counts as none, an amount of 0
  // still counts as present, a unit without a symbol makes a quantity, and a null displayValue
  // leaves a plain "Object".
  it.each([
    ['text', 'String'],
    [5, 'Number'],
    [true, 'Boolean'],
    [new Date(), 'Date'],
    [[1], 'Array'],
    [/a/, 'RegExp'],
    [() => 1, 'Function'],
    [From([1]), 'Enumerable'],
    [new Order(), 'Order'],
    [new PostedOrder(), 'OrderRequest'],
    [{ $type: 'EntityIdentifier', id: '1' }, 'EntityIdentifier'],
    [{ $type: '  ', amount: 5 }, 'QuantityOf'],
    [{ amount: 0, unit: { symbol: '$' } }, 'Value'],
    [{ amount: 5, unit: { code: 'USD' } }, 'QuantityOf'],
    [{ value: 'x', displayValue: '***' }, 'AnonymizableOf'],
    [{ value: 'x', displayValue: null }, 'Object'],
  ])('names %o %s', (value, name) => expect(GetType(value)).toBe(name));
});

describe('Equals', () => {
  const noon = new Date(2024, 2, 5, 12);
  const money = (amount: number): object => ({ unit: { code: 'CHF' }, amount });

  // Lists hold the same members in another order here, at the top as well as inside a field, and
  // must still be equal.
  it.each<[unknown, unknown]>([
    [5, '5'],
    [true, 1],
    [0, ''],
    [NaN, NaN],
    [null, undefined],
    [
      [1, 2],
      [2, 1],
    ],
    [
      { a: 1, b: 2 },
      { b: 2, a: 1 },
    ],
    [{ list: [money(1), money(2)] }, { list: [money(2), money(1)] }],
    [From([1, 2]), [1, 2]],
    [[1, 2], From([1, 2])],
    [noon, new Date(noon)],
    [/a/i, /a/i],
  ])('holds between %j and %j', (one, other) => {
    expect(Equals(one, other)).toBe(true);
    expect(Equals(other, one)).toBe(true);
  });

  // Many of these pairs are near misses: 12 and 21 share their digits, and [1, 1, 2] and [1, 2, 2]
  // share their distinct members but not how often each occurs.
  it.each<[unknown, unknown]>([
    [5, null],
    ['', null],
    [[12], [21]],
    [{ total: money(12) }, { total: money(21) }],
    [{ total: money(12.5) }, { total: money(15.2) }],
    [
      { name: 'anna', iban: '12' },
      { name: 'anna', iban: '21' },
    ],
    [
      [1, 1, 2],
      [1, 2, 2],
    ],
    [
      { a: 1, b: null },
      { a: 1, c: null },
    ],
    [{ a: 'x' }, { a: 'y' }],
    [{ a: 1 }, { a: 1, b: 2 }],
    [{}, []],
    [noon, noon.getTime()],
    [{ date: noon }, { date: new Date(0) }],
    [() => 1, () => 1],
    [new File(['a'], 'a.pdf'), new File(['b'], 'b.pdf')],
  ])('does not hold between %j and %j', (one, other) => {
    expect(Equals(one, other)).toBe(false);
    expect(Equals(other, one)).toBe(false);
  });

  it('compares elements by what they show', () => {
    // Assigning innerHTML runs the element's setter, so the text is parsed into child nodes.
    const element = (html: string): HTMLElement => Object.assign(document.createElement('p'), { innerHTML: html });
    expect(Equals(element('<b>1</b>'), element('<b>1</b>'))).toBe(true);
    expect(Equals(element('12'), element('21'))).toBe(false);
  });
});

// The last row comes to -98, so a hash code may be negative.
it.each([
  ['ab', 99],
  [12, 51],
  [true, 1],
  [new Date(7), 7],
  [[null], 1],
  [{ ab: null, b: true }, -1 - 98 + 1],
])('GetHashcode of %o is %d', (value, code) => expect(GetHashcode(value)).toBe(code));

it('DeepCopy shares nothing with its source and keeps dates', () => {
  const source = { date: new Date(5), lines: [{ amount: 1 }] };
  const copy = DeepCopy(source);
  copy.lines[0].amount = 2;
  // setTime changes a Date in place, so a Date shared with the source would show up in the
  // comparison below.
  copy.date.setTime(0);
  expect(source).toEqual({ date: new Date(5), lines: [{ amount: 1 }] });
});

describe('OnPropertyChange', () => {
  it('tells of changes only, and takes back what the hook refuses', () => {
    const record = { account: { name: 'old' as string, id: 1 } };
    // Undefined counts as consent; of the false-like answers only those other than null and
    // undefined take a change back.
    const hook = vi.fn((_owner: object, _field: string, _old: unknown, value: unknown) =>
      value === 'refused' ? false : undefined,
    );
    expect(OnPropertyChange(record, 'account.name', hook)).toBe(record);

    // The setter compares old and new before it calls the hook, so writing an equal value stays
    // silent.
    record.account.name = 'old';
    expect(hook).not.toHaveBeenCalled();
    record.account.name = 'new';
    expect(hook.mock.calls).toEqual([[record.account, 'name', 'old', 'new']]);
    // The setter stores "refused" first, hears false from the hook and puts "new" back.
    record.account.name = 'refused';
    expect(record.account.name).toBe('new');
    // The watched name is no longer enumerable, so JSON leaves it out while the id stays.
    expect(JSON.stringify(record)).toBe('{"account":{"id":1}}');
  });

  it('leaves a record without the path alone', () => {
    const record = { a: 1 };
    // "missing" leads to no object, so the record comes back before any property is defined; a
    // blank path ends the same way for want of a field name.
    expect(OnPropertyChange(record, 'missing.field')).toBe(record);
    expect(OnPropertyChange(record, ' ')).toBe(record);
    expect(record).toEqual({ a: 1 });
  });
});
