import type { MessageSeverity } from '../enums';

/** One message of an answer, about the page or about one input field. */
export interface ServerMessage {
  /** The server sends the member's name, the client's own messages carry the number. */
  type?: MessageSeverity | keyof typeof MessageSeverity | null;
  /** A translation key or a text that may hold markup. */
  text: string;
  field?: string | null;
  fieldPath?: string | null;
}

/** A message about a call as a whole. */
export interface GlobalMessage extends ServerMessage {
  message: string;
}

export interface GroupedMessages {
  global: GlobalMessage[];
  nonField: ServerMessage[];
  field: ServerMessage[];
}
