export class CommunicationsFetchCommunications {
  static readonly type = '[Communications] Fetch Communications';
}

export class CommunicationsSetActiveCommunication {
  static readonly type = '[Communications] Set Active Communication';
  constructor(public readonly index: number) {}
}

export class CommunicationsToggleCommunications {
  static readonly type = '[Communications] Toggle Communications';
  constructor(public readonly visible: boolean) {}
}

export class CommunicationsHandleCommunicationAction {
  static readonly type = '[Communications] Handle Communication Action';
  constructor(
    public readonly actionUrl?: string | null,
    public readonly actionType?: string | null,
  ) {}
}
