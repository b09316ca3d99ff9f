import type { TableViewItem } from '@app/interaction/display/table-view-item';
import type { UpcomingAssets } from './portfolio-summary';

/** Labels the quantity, whatever the company calls its column. */
export const QUANTITY_LABEL = 'global.unit.GenericUnit_UNIT_MANY';

/** One row for each asset to come. A column without a value there leaves its place empty, so that no other takes it. */
export function generateVestingScheduleTableItem(assets: UpcomingAssets | null | undefined): TableViewItem[] | null {
  const columns = assets?.metaData?.columns;
  if (!columns || !assets.entries?.length) {
    return null;
  }
  return assets.entries.map((entry, index) => ({
    index,
    entries: columns.map(({ attributeName, displayName }) => {
      const value = entry.columns?.[attributeName] ?? null;
      return value === null ? null : { label: attributeName === 'QUANTITY' ? QUANTITY_LABEL : displayName, value };
    }),
  }));
}
