/**
 * Names the main tabs and the actions that select or flag one; the order of the members becomes
 * the order of the tabs.
 */
export enum MainTabName {
  OVERVIEW = 'overview',
  TRANSACTIONS = 'transactions',
  TASKS = 'tasks',
  MORE = 'more',
}

export class MainTabsSelectTab {
  static readonly type = '[MainTabs] Select Tab';
  constructor(public readonly name: string) {}
}

/** A flagged tab has something new. */
export class MainTabsFlagTab {
  static readonly type = '[MainTabs] Flag Tab';
  constructor(
    public readonly name: MainTabName,
    public readonly flagged: boolean,
  ) {}
}
