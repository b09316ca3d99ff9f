import { invalidRequest, message } from '../answers.ts';

/** A personal text as it travels: masked, or new and in full. */
export interface MaskedText {
  value?: string | null;
  displayValue?: string | null;
}

export function send(value: string, mask: (text: string) => string = maskWords) {
  return { $type: 'AnonymizableOfString', value: null, displayValue: value ? mask(value) : null };
}

/** An untouched text comes back with its mask and stays; without either it is taken away. */
export function receive(sent: MaskedText | null | undefined, stored: string, mask = maskWords): string {
  if (sent?.value != null) {
    return sent.value.trim();
  }
  if (!sent?.displayValue) {
    return '';
  }
  if (sent.displayValue !== mask(stored)) {
    throw invalidRequest(message('The masked text belongs to something else.'));
  }
  return stored;
}

/** Every word keeps its first letter. */
export function maskWords(text: string): string {
  return text.replace(/(?<=[\p{L}\p{N}])[\p{L}\p{N}]/gu, '•');
}

export function maskEmail(text: string): string {
  return text.replace(/^(.)[^@]*/, '$1•••');
}

export function maskEnd(text: string): string {
  return `•••\u00a0${text.slice(-4)}`;
}
