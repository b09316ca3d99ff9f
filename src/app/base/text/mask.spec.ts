/*
 * Pins how `maskText` combines a pattern with `keepLast`: `ML40714` first becomes `ML•••••`, then
 * its last three characters are put back. Without a match nothing is hidden.
 */
import { maskText, type MaskOptions } from './mask';

const digits = '[0-9]+';

it.each<[string | null, MaskOptions | undefined, string]>([
  [null, undefined, ''],
  ['1234', undefined, '••••'],
  ['1234', { keepLast: 2 }, '••34'],
  ['1234', { keepLast: 10 }, '1234'],
  ['ML40714', { maskPattern: digits, keepLast: 3 }, 'ML••714'],
  ['12AB34', { maskPattern: digits, keepLast: 3 }, '••AB34'],
  ['ML', { maskPattern: /\d+/g, keepLast: 1 }, 'ML'],
])('the text %s with %j is shown as %s', (text, options, shown) => expect(maskText(text, options)).toBe(shown));
