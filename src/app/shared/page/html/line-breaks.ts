/** Between the dots and the digits of a masked number, and before the "@" of an address. */
const breakPoint = /•[^\s•]|\S@/;

/** Lets what is too long for its line break there, and not within the digits or before the last letter. */
export function addBreakPoints(content: HTMLElement | null): void {
  if (!content || !breakPoint.test(content.textContent)) {
    return;
  }
  const texts = content.ownerDocument.createTreeWalker(content, NodeFilter.SHOW_TEXT);
  while (texts.nextNode()) {
    const text = texts.currentNode as Text;
    const position = text.data.search(breakPoint);
    if (position >= 0) {
      text.splitText(position + 1).before(content.ownerDocument.createElement('wbr'));
    }
  }
}
