import type { Page } from '@playwright/test';

/**
 * Types a word as keyboards for Chinese and Japanese do: it is composed from several keys, and Enter accepts it or Escape gives
 * it up. What the browser says of that key differs: only its number tells everywhere that it belongs to the word.
 */
export async function composeWord(page: Page, word: string, end: 'Enter' | 'Escape' = 'Enter'): Promise<void> {
  const session = await page.context().newCDPSession(page);
  const compose = (text: string) =>
    session.send('Input.imeSetComposition', { text, selectionStart: text.length, selectionEnd: text.length });
  const key = { key: end, code: end };
  await compose(word);
  await session.send('Input.dispatchKeyEvent', { type: 'rawKeyDown', windowsVirtualKeyCode: 229, ...key });
  await (end === 'Enter' ? session.send('Input.insertText', { text: word }) : compose(''));
  await session.send('Input.dispatchKeyEvent', {
    type: 'keyUp',
    windowsVirtualKeyCode: end === 'Enter' ? 13 : 27,
    ...key,
  });
  await session.detach();
}
