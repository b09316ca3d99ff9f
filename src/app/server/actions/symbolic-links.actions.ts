// Sent from below the state that answers it, beside which that state's other actions stand.
export class SymbolicLinksHandleExternalLinkRequest {
  static readonly type = '[SymbolicLinks] Handle external link request';
  constructor(public readonly url: string) {}
}
