import { type Enumerable, FlattenHierarchy, From } from '.';

const chf = (amount: number): { amount: number; precision: number; unit: { code: string } } => ({
  amount,
  precision: 100,
  unit: { code: 'CHF' },
});
const sum = (items: number[]): unknown => From(items).Sum();

describe('a sequence', () => {
  it('does no work until it is read, and all of it at every reading', () => {
    const source = [1, 2, 2];
    const selector = vi.fn((item: number) => item * 2);
    const doubled = From(source).Select(selector).Distinct();
    expect(selector).not.toHaveBeenCalled();
    expect(doubled.ToList()).toEqual([2, 4]);
    source[0] = 5;
    expect(doubled.ToList()).toEqual([10, 4]);
    expect(selector).toHaveBeenCalledTimes(6);
  });

  it('reads no further than needed', () => {
    const read = vi.fn();
    const numbers = From(function* () {
      for (let number = 1; ; number++) {
        read(number);
        yield number;
      }
    });
    expect(numbers.Take(2).ToList()).toEqual([1, 2]);
    expect(read).toHaveBeenCalledTimes(2);
    expect(numbers.Any()).toBe(true);
    expect(numbers.TakeWhile((number) => number < 3).ToList()).toEqual([1, 2]);
    expect(numbers.Take(0).ToList()).toEqual([]);
    expect(From([2, 3]).Intersect(numbers).ToList()).toEqual([2, 3]);
  });

  it('keeps its items once its length was asked for', () => {
    const source = [1, 2, 3];
    const odd = From(source).Where((item) => item % 2);
    expect([odd.count, odd[0], odd.length, odd.count]).toEqual([null, 1, 2, 2]);
    source[0] = 2;
    expect([odd[0], odd[1], odd.join('-'), JSON.stringify({ odd })]).toEqual([1, 3, '1-3', '{"odd":[1,3]}']);
  });

  it('is made of nothing, a single value, or whatever enumerates', () => {
    expect(From(null).ToList()).toEqual([]);
    expect(From('ab').ToList()).toEqual(['ab']);
    const enumerator = From([1, 2]).GetEnumerator();
    expect([enumerator.Current, enumerator.MoveNext(), enumerator.Current]).toEqual([undefined, true, 1]);
    expect(From<number>({ GetEnumerator: () => From([3, 4]).GetEnumerator() } as never).ToList()).toEqual([3, 4]);
  });
});

describe('operators', () => {
  const list = From([1, 2, 2, 3]);
  it.each<[string, Enumerable<unknown>, unknown[]]>([
    ['Intersect', list.Intersect([2, 3]), [2, 2, 3]],
    ['Except', list.Except([2]), [1, 3]],
    ['Except nothing', list.Except(null), [1, 2, 2, 3]],
    ['Union', From([1, 2]).Union([2, 3, 3]), [1, 2, 3, 3]],
    ['Distinct', From<unknown>([1, '1', 2]).Distinct(), [1, 2]],
    ['Distinct amounts', From([chf(12), chf(21), chf(12)]).Distinct(), [chf(12), chf(21)]],
    ['TakeWhileDistinct', list.TakeWhileDistinct(), [1, 2]],
    ['SkipWhileDistinct', list.SkipWhileDistinct(), [2, 3]],
    ['SkipWhile', From([1, 3, 1]).SkipWhile((item) => item < 2), [3, 1]],
    ['Skip', list.Skip(3), [3]],
    ['Remove a value', list.Remove(2), [1, 3]],
    ['Remove by predicate', list.Remove((_, index) => index > 0), [1]],
    ['NotNullOrEmpty', From([null, '', ' ', 'a']).NotNullOrEmpty(), ['a']],
    ['OfType', From<unknown>([null, 'a', 1]).OfType('Number'), [1]],
    ['OfType without a name', From<unknown>([null, 'a']).OfType(' '), [null, 'a']],
    ['SelectMany', From([[1], null, 2, From([3])]).SelectMany<unknown>(), [1, 2, 3]],
    ['Find', list.Find(2), [2, 2]],
    [
      'Zip',
      From([1, 2]).Zip([9]),
      [
        { item1: 1, item2: 9 },
        { item1: 2, item2: null },
      ],
    ],
    ['Interleave', From([1, 2, 3]).Interleave([9]), [1, 9, 2, null, 3, null]],
    ['Interleave lists', From([[1]]).Interleave([[9]]), [[1], [9]]],
    ['Interleave into nothing', From<number>([]).Interleave([9]), [9]],
    [
      'GroupByConsecutive',
      From([1, 1, 2, 1])
        .GroupByConsecutive()
        .Select((run) => run.Values),
      [[1, 1], [2], [1]],
    ],
    [
      'GroupBy position',
      From(['a', 'b', 'c', 'd']).GroupBy((_, index) => Math.floor(index / 2)),
      [
        { Key: 0, Values: ['a', 'b'] },
        { Key: 1, Values: ['c', 'd'] },
      ],
    ],
  ])('%s', (_, result, expected) => {
    expect(result.ToList()).toEqual(expected);
    expect(result.ToList()).toEqual(expected);
  });

  it('sorts stably in both directions, texts by their codes, missing keys last and then first', () => {
    const source = [3, 1, 2];
    expect(From(source).OrderBy()).toEqual([1, 2, 3]);
    expect(source).toEqual([3, 1, 2]);
    expect(From(source).OrderBy((a, b) => b - a)).toEqual([3, 2, 1]);
    expect(From(['b', 'B', 'a']).OrderBy()).toEqual(['B', 'a', 'b']);

    const keyed = From([
      ['x', null],
      ['a', 1],
      ['b', 2],
      ['c', 1],
    ] as const);
    const names = (items: readonly (readonly [string, unknown])[]): string => items.map(([name]) => name).join('');
    expect(names(keyed.OrderBy((item) => item[1]))).toBe('acbx');
    expect(names(keyed.OrderByDescending((item) => item[1]))).toBe('xbac');
  });

  it('adds and compares amounts', () => {
    expect(sum([])).toBe(0);
    expect(sum([0.1, 0.2])).toBe(0.3);
    expect(From([chf(10.5), chf(4.25)]).Sum()).toEqual(chf(14.75));
    expect(From([chf(1), { ...chf(1), unit: { code: 'EUR' } }]).Sum()).toBeNull();
    expect(From([{ cost: chf(1) }, { cost: null }]).Sum((line) => line.cost)).toEqual(chf(1));
    expect(From([1, null, 5]).Average()).toBe(2);
    expect(From([chf(1), chf(2)]).Average()).toEqual(chf(1.5));
    expect(From([{ rate: null }]).Average((line) => line.rate)).toBe(0);
    expect([From<number>([]).Max(), From([2, 10, 9]).Max(), From([2, 10, 9]).Min()]).toEqual([null, 10, 2]);

    const [small, large] = [chf(2), chf(10)];
    const winner = From([small, large]).Max();
    expect(winner).toEqual(large);
    expect(winner).not.toBe(large);
  });

  it('makes records and refuses a second value for a key', () => {
    const items = [
      { id: 7, name: 'a' },
      { id: 7, name: 'b' },
    ];
    const key = (item: { id: number }): number => item.id;
    expect(From(items).ToDictionary(key)).toEqual({ 7: null });
    expect(() => From(items).ToDictionary(key, (item) => item.name)).toThrow("An item with key '7' already exists.");
    expect(From(items).ToObject(key, (item) => item.name)).toEqual({ 7: 'b' });
    expect(From([1, 2]).ToObject()).toEqual({ 1: 1, 2: 2 });
  });

  it('stops ForEach at false only', () => {
    const seen: number[] = [];
    From([0, 1, 2]).ForEach((item) => {
      seen.push(item);
      return item === 1 ? false : item;
    });
    expect(seen).toEqual([0, 1]);
  });
});

it('FlattenHierarchy gives parents before children and ends a branch whose children cannot be read', () => {
  interface Node {
    name: string;
    children?: (Node | null)[] | null;
  }
  const broken: Node = {
    name: 'e',
    get children(): Node[] {
      throw new Error('unreadable');
    },
  };
  const tree: Node = { name: 'a', children: [{ name: 'b', children: [{ name: 'd' }] }, null, broken, { name: 'c' }] };
  const names = FlattenHierarchy(tree, (node) => node.children).Select((node) => node.name);
  expect(names.join('')).toBe('abdec');
});
