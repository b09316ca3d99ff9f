import type { LookupListItem } from './lookup-list-item';

export class SearchSetSelectedItem {
  static readonly type = '[Search] Set Selected Item';
  constructor(public readonly payload: LookupListItem) {}
}
