import { UnboxDates } from '@app/base/types';
import { closeGaps } from './close-gaps';

/** What a successful body holds: JSON with its dates, or plain text that the caller may refuse. */
export type ParsedAnswer = { answer: unknown } | { text: string };

export function parseAnswer(body?: string | null): ParsedAnswer {
  if (!body || body === 'OK') {
    return { answer: undefined };
  }
  try {
    const value: unknown = JSON.parse(body);
    return value === null ? { text: body } : { answer: closeGaps(UnboxDates(value)) };
  } catch {
    return { text: body };
  }
}

/** A page or a sentence in place of data: a proxy or an error page answered, not the service. */
export function looksLikePageOrSentence(text: string): boolean {
  return text.includes('<') || text.indexOf(' ') > 0;
}
