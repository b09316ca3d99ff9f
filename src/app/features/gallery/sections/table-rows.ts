/*
 * Makes sample table rows and amounts in francs for other sections of the gallery.
 */
import type { TableViewItem } from '@app/interaction/display/table-view-item';

/**
 * The last text is long enough to ask for more than one line in a narrow table.
 */
const kinds = [
  'Sell shares',
  'Share purchase',
  'Dividend',
  'Exercise and sell of options granted by a former employer',
];

export const francs = (amount: number) => ({
  $type: 'Value',
  amount,
  precision: 100,
  unit: { $type: 'Currency', code: 'CHF', symbol: 'CHF', precision: 100 },
});

/** Rows of different heights: every one has two to five entries. */
export function tableRows(count: number): TableViewItem[] {
  // Everything follows from the index, so the same count gives the same rows. Row 6 is a clickable
  // Dividend of 100 + 6 * 1.25 = 107.5; as 6 % 4 is 2, it also gets Settled, 7 January 2025, and
  // Shares, 42, but no Order.
  return Array.from({ length: count }, (_, index) => ({
    id: index,
    clickable: index % 2 === 0,
    entries: [
      { value: kinds[index % kinds.length] },
      { value: francs(100 + index * 1.25) },
      ...[
        { label: 'Settled', value: new Date(2025, 0, 1 + (index % 365)) },
        { label: 'Shares', value: (index * 7) % 500 },
        { label: 'Order', value: `N-${index}` },
      ].slice(0, index % 4),
    ],
  }));
}
