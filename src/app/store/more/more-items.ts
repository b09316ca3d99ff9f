import { InjectionToken } from '@angular/core';

export interface MoreItem {
  /** Title and subtitle are translation keys. */
  title: string;
  subtitle?: string;
  iconPath: string;
  /** What the row opens: the address of a page, or whatever the action does. */
  opens: string | object;
}

export interface MoreItemGroup {
  title: string;
  items: MoreItem[];
}

/** The menu, which the pages' routes are the source of. */
export const MORE_ITEM_GROUPS = new InjectionToken<readonly MoreItemGroup[]>('MORE_ITEM_GROUPS');
