/*
 * Checks the arithmetic that lets a row's height be known without drawing it. A layout is first
 * made from the rows and the chosen positions, and the height then follows from that layout and
 * the same options. Each case overrides only some of the shared options.
 */
import type { TableViewEntry, TableViewItem } from '@app/interaction/display/table-view-item';
import { createEntryLayout, rowHeight } from './row-layout';

const entries = (count: number): TableViewEntry[] => Array.from({ length: count }, (_, value) => ({ value }));
const options = { expanded: true, compactSize: 0, primaryRowLines: 2, letterSize: 1, isNarrow: false };

describe('entry layout', () => {
  it.each([
    ['title, main value, compact', 5, { expanded: false, compactSize: 2 }, 0, 1, [2, 3], 2],
    ['expanded', 5, {}, 0, 1, [2, 3, 4], 2],
    ['no title', 5, {}, null, null, [0, 1, 2, 3, 4], 0],
    ['title and main value in one', 5, {}, 0, 0, [1, 2, 3, 4], 1],
    ['main value beyond the last entry', 5, {}, 0, 7, [1, 2, 3, 4], 1],
    ['nothing below the title', 5, { expanded: false }, 0, 1, [], 2],
  ])('%s', (_, width, more, title, main, secondaryIndexes, totalPrimaryEntries) => {
    // The widest row decides the number of positions, so short rows and rows without entries don't
    // narrow the layout.
    const rows = [{ entries: entries(2) }, {}, { entries: entries(width) }];
    expect(createEntryLayout(rows, { ...options, ...more }, title, main)).toMatchObject({
      secondaryIndexes,
      totalPrimaryEntries,
    });
  });

  it('is empty without entries', () => {
    // Without any width, the title and main value positions given here come back as null.
    expect(createEntryLayout([], options, 0, 1)).toEqual(createEntryLayout([{ entries: [] }, {}], options, 0, 1));
  });
});

describe('row height', () => {
  // A null leaves its position empty, and an empty position takes no line in the height.
  const total = (...values: unknown[]): TableViewItem => ({
    totalItem: true,
    entries: values.map((value) => (value === null ? null : { value })),
  });

  // The first case is 32.5 for the edges, 8 for the gap, 40 for two title lines and 3 * 22 - 2 for
  // the lines below. Only the letters grow with `letterSize`: at 1.5 it is 40.5 + 104 * 1.5 =
  // 196.5.
  it.each<[string, TableViewItem, object, number | null, number | null, number]>([
    ['three lines below the title', { entries: entries(5) }, {}, 0, 1, 144.5],
    ['two lines and the sign for more', { entries: entries(5) }, { expanded: false, compactSize: 2 }, 0, 1, 144.5],
    ['a title of one line', { entries: entries(2) }, { primaryRowLines: 1 }, 0, 1, 60.5],
    [
      'the same below a group header',
      { entries: entries(2), groupItem: { title: 'A' } },
      { primaryRowLines: 1 },
      0,
      1,
      88.5,
    ],
    ['no title', { entries: entries(3) }, {}, null, null, 98.5],
    ['letters of half more', { entries: entries(5) }, { letterSize: 1.5 }, 0, 1, 196.5],
    [
      'values below their labels, and a title with a line more',
      { entries: [{ value: 'a' }, { value: 1 }, { value: 2, label: 'b' }, { value: 3 }] },
      { letterSize: 2, isNarrow: true },
      0,
      1,
      328.5,
    ],
    ['a total of the main value', total('Total', 10, null, null, null), {}, 0, 1, 80.5],
    ['a total of another column', total('Total', null, 10), {}, 0, 1, 100.5],
  ])('%s', (_, item, more, title, main, height) => {
    // Both calls need the same options: the layout picks the entries shown, and the height adds a
    // line when some are hidden.
    const rowOptions = { ...options, ...more };
    expect(rowHeight(item, createEntryLayout([item], rowOptions, title, main), rowOptions)).toBe(height);
  });
});
