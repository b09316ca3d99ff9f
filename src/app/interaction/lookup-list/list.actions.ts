import type { LookupListItem } from './lookup-list-item';

export class ListLoadItems {
  static readonly type = '[List] Load Items';
  constructor(public readonly payload: readonly LookupListItem[]) {}
}

export class ListSelectListItem {
  static readonly type = '[List] Select List Item';
  constructor(public readonly payload?: LookupListItem | null) {}
}

export class ListFilter {
  static readonly type = '[List] Filter';
  constructor(public readonly payload: string) {}
}

export class ListAddMoreListItems {
  static readonly type = '[List] Add More List Items';
}

export class ListClearFilter {
  static readonly type = '[List] Clear Filter';
}
