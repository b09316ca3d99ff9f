/** Without a control among it, a text that scrolls would be out of the keyboard's reach. */
export async function letKeyboardScroll(content: HTMLIonContentElement): Promise<void> {
  const scrolling = await content.getScrollElement?.();
  if (scrolling) {
    scrolling.tabIndex = 0;
  }
}
