export interface MaskOptions {
  /** Hides only what matches. */
  maskPattern?: RegExp | string;
  /** So many characters at the end stay readable. */
  keepLast?: number;
}

const bullets = (text: string) => '•'.repeat(text.length);

/** Hides most of a text behind bullets. */
export function maskText(text: string | null | undefined, { maskPattern, keepLast = 0 }: MaskOptions = {}): string {
  if (!text) {
    return '';
  }
  const masked = maskPattern ? maskFirst(text, maskPattern) : bullets(text);
  return keepLast > 0 ? masked.slice(0, Math.max(0, text.length - keepLast)) + text.slice(-keepLast) : masked;
}

/** Where a masked account number needs two lines, its readable digits stay together. */
export function keepDigitsTogether(text: string): string {
  return text.replace(/•(?=[^\s•])/g, '•\u200b');
}

function maskFirst(text: string, pattern: RegExp | string): string {
  const match = new RegExp(pattern, typeof pattern === 'string' ? '' : pattern.flags.replace(/[gy]/g, '')).exec(text);
  if (!match) {
    return text;
  }
  return text.slice(0, match.index) + bullets(match[0]) + text.slice(match.index + match[0].length);
}
