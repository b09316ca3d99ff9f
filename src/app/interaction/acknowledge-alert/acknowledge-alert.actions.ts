import type { Subscriber } from 'rxjs';

/** A question that a server answer asks before its caller may go on; all texts are translation keys. */
export interface Acknowledgement {
  title: string;
  text: string;
  denyAction: string;
  confirmAction: string;
}

export interface AcknowledgeAlertRequest<T = unknown> {
  message: Acknowledgement;
  /** The waiting side of the caller's stream. */
  subscriber: Subscriber<T>;
  /** What the caller receives once the participant has confirmed. */
  data: T;
  /** Whether a denial fails the caller's stream instead of ending it. */
  rethrowOnDeny: boolean;
}

export class AcknowledgeAlertShowAcknowledgeAlert {
  static readonly type = '[AcknowledgeAlert] Show Acknowledge Alert';
  constructor(public readonly payload: AcknowledgeAlertRequest) {}
}
