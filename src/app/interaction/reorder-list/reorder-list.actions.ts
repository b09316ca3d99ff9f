export interface ReorderListEntry {
  code: string;
  /** Translation key or text. */
  title: string;
}

/** The chosen entries in their order, and the others. */
export interface ReorderListContent {
  activeList: readonly ReorderListEntry[] | null;
  inactiveList: readonly ReorderListEntry[] | null;
  /** The owner's name for itself. */
  source: string | null;
}

export class ReorderListInitialize {
  static readonly type = '[Reorder List] Initialize';
  constructor(public readonly payload: ReorderListContent) {}
}

export class ReorderListMoveItemInActiveList {
  static readonly type = '[Reorder List] Move Item In Active List';
  constructor(
    public readonly fromIndex: number,
    public readonly toIndex: number,
  ) {}
}

export class ReorderListMoveItemToActiveList {
  static readonly type = '[Reorder List] Move Item To Active List';
  constructor(public readonly item: ReorderListEntry) {}
}

export class ReorderListMoveItemToInactiveList {
  static readonly type = '[Reorder List] Move Item To Inactive List';
  constructor(public readonly item: ReorderListEntry) {}
}

/** The owner whose source it carries stores the result. */
export class ReorderListApplyReorderListResults {
  static readonly type = '[Reorder List] Apply Reorder List Results';
  constructor(public readonly payload: ReorderListContent) {}
}
