import type { TableViewItem } from '../display/table-view-item';
import type { UpcomingAssets } from './portfolio-summary';

/** Labels the quantity, whatever the company calls its column. */
export const QUANTITY_LABEL = 'global.unit.GenericUnit_UNIT_MANY';

/** One row for each asset to come, with a cell for every column that has a value there. */
export function generateVestingScheduleTableItem(assets: UpcomingAssets | null | undefined): TableViewItem[] | null {
  const columns = assets?.metaData?.columns;
  if (!columns || !assets.entries?.length) {
    return null;
  }
  return assets.entries.map((entry, index) => ({
    index,
    entries: columns
      .map(({ attributeName, displayName }) => ({
        label: attributeName === 'QUANTITY' ? QUANTITY_LABEL : displayName,
        value: entry.columns?.[attributeName] ?? null,
      }))
      .filter(({ value }) => value !== null),
  }));
}
