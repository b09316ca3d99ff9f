import type { AlertConfig } from '@app/server/actions/alert.actions';

/** The kind of a link; server texts name it by the member's name. */
export enum SymbolicLinkType {
  INTERNAL = 'internal',
  EXTERNAL = 'external',
  DOCUMENT = 'document',
  TRIGGER = 'trigger',
  ARTICLE = 'article',
  EMAIL = 'email',
  PHONE = 'tel',
}

/** Sources of the flow requests that the app builds itself. */
export enum SymbolicLinkSource {
  ORDER_ENTRY_CONFIRMATION = 'ORDER_ENTRY_CONFIRMATION',
  MORE_PAGE = 'MORE_PAGE',
  COMMUNICATION = 'COMMUNICATION',
}

/** The request to start a flow. */
export interface TriggerLinkRequest {
  type: string;
  /** The server object that the flow is about. */
  id?: string | number | null;
  source?: string | null;
  /** Where the flow returns to; without it, to the page it was started from. */
  exitTo?: string | null;
  args?: Record<string, unknown> | null;
  startLoading?: boolean;
}

export class SymbolicLinksHandleLinkRequest {
  static readonly type = '[SymbolicLinks] Handle link request';
  constructor(
    public readonly url: string,
    public readonly navigationType?: SymbolicLinkType | null,
    public readonly startLoading?: boolean,
  ) {}
}

export class SymbolicLinksHandleInternalLinkRequest {
  static readonly type = '[SymbolicLinks] Handle internal link request';
  constructor(
    public readonly url: string,
    public readonly startLoading?: boolean,
  ) {}
}

export class SymbolicLinksHandleDocumentLinkRequest {
  static readonly type = '[SymbolicLinks] Handle document link request';
  constructor(public readonly url: string) {}
}

export class SymbolicLinksHandleEmailLinkRequest {
  static readonly type = '[SymbolicLinks] Handle email link request';
  constructor(public readonly url: string) {}
}

export class SymbolicLinksHandlePhoneLinkRequest {
  static readonly type = '[SymbolicLinks] Handle phone link request';
  constructor(public readonly url: string) {}
}

export class SymbolicLinksHandleTriggerLinkRequest {
  static readonly type = '[SymbolicLinks] Handle trigger link request';
  constructor(public readonly payload?: TriggerLinkRequest | null) {}
}

export class SymbolicLinksHandleArticleLinkRequest {
  static readonly type = '[SymbolicLinks] Handle article link request';
  constructor(public readonly url: string) {}
}

export class SymbolicLinksHandleNotSupportedAction {
  static readonly type = '[SymbolicLinks] Handle not supported action';
  constructor(public readonly payload?: Partial<AlertConfig>) {}
}

export class SymbolicLinksHandleNotSupportedActionForAdmin {
  static readonly type = '[SymbolicLinks] Handle not supported action for admin';
}

export class SymbolicLinksToCountFrowardNavigation {
  static readonly type = '[SymbolicLinks] to count froward navigation';
  constructor(public readonly count: number) {}
}
