/** A server call that waits for the participant's second factor. It takes one answer or its end; later ones are lost. */
export interface WaitingCaller {
  /** The caller was answered or abandoned, or has stopped listening. */
  readonly closed: boolean;
  /** Delivers the verification's answer as the answer of the waiting call. */
  answer(value: unknown): void;
  /** Ends the call without an answer: the participant did not verify, or another challenge took its place. */
  abandon(failure?: unknown): void;
}
