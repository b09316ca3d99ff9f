/**
 * These actions load the messages file and set the data centre by which its messages are filtered.
 * A plain fetch skips an environment that was asked for last; `forceReload` and a refresh read it
 * again.
 */
export class LoginMessagesInitializeDataCenterAndFetchLoginMessages {
  static readonly type = '[LoginMessages] Initialize Data Center And Fetch Login Messages';
}

export class LoginMessagesFetchLoginMessages {
  static readonly type = '[LoginMessages] Fetch Login Messages';
  constructor(
    public readonly loginMessagesEnvironment?: string | null,
    public readonly forceReload = false,
  ) {}
}

export class LoginMessagesRefreshLoginMessages {
  static readonly type = '[LoginMessages] Refresh Login Messages';
}

export class LoginMessagesResolveAndStoreDataCenter {
  static readonly type = '[LoginMessages] Resolve And Store Data Center';
  constructor(public readonly dataCenter?: string | null) {}
}
