import { randomUUID } from 'node:crypto';
import { STATUS_CODES } from 'node:http';

export interface ServerMessage {
  type: 'INFO' | 'CONFIRMATION' | 'WARNING' | 'ERROR' | 'SEVERE';
  text: string;
  field: string | null;
  fieldPath: string | null;
}

export function message(text: string, field?: string, type: ServerMessage['type'] = 'ERROR'): ServerMessage {
  return { type, text, field: field ?? null, fieldPath: field ?? null };
}

/** Thrown by a handler to answer with an error status. */
export class Refusal extends Error {
  constructor(
    readonly status: number,
    readonly body: unknown,
  ) {
    super('refused');
  }
}

export function refusal(status: number, errorCode: string, text: string, messages: ServerMessage[] = []): Refusal {
  return new Refusal(status, {
    identifier: randomUUID(),
    logContextId: randomUUID(),
    message: text,
    errorCode,
    httpStatus: STATUS_CODES[status]?.toUpperCase().replaceAll(' ', '_'),
    messageType: 'ERROR',
    messages,
  });
}

/** Refuses what was entered: the messages show beside their fields, those without a field above the form. */
export function invalidRequest(...messages: ServerMessage[]): Refusal {
  return refusal(400, 'INVALID_REQUEST', messages[0]?.text ?? 'Invalid request', messages);
}

/** Refuses what was entered when something is wrong with it. */
export function refuseMistakes(...mistakes: (ServerMessage | false)[]): void {
  const messages = mistakes.filter((mistake) => mistake !== false);
  if (messages.length > 0) {
    throw invalidRequest(...messages);
  }
}

/** An answer that is more than a JSON body with status 200. */
export class Answer {
  constructor(
    readonly body: string | Buffer,
    readonly headers: Record<string, string> = {},
  ) {}
}

export function file(name: string, mimeType: string, content: string | Buffer): Answer {
  return new Answer(content, { 'Content-Type': mimeType, 'Content-Disposition': `attachment; filename="${name}"` });
}

/** Scripts cannot see a redirect, so it travels in headers which the client's connection turns back. */
export function redirect(location: string): Answer {
  return new Answer('', { 'X-Connection-Status': '302', 'X-Connection-Location': location });
}
