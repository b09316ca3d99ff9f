/** Adds the styles of a view to the page, in front of what the view builds in its container. */
export function addStyleSheet(container: HTMLElement, text: string): void {
  const style = container.ownerDocument.createElement('style');
  style.textContent = text;
  container.append(style);
}

export function addElement<Name extends keyof HTMLElementTagNameMap>(
  parent: HTMLElement,
  name: Name,
  properties: Partial<HTMLElementTagNameMap[Name]> = {},
): HTMLElementTagNameMap[Name] {
  const element = Object.assign(parent.ownerDocument.createElement(name), properties);
  parent.append(element);
  return element;
}

export function picture(content: string, colour = '#12263a'): string {
  const svg =
    `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 64 64" fill="none" stroke="${colour}" ` +
    `stroke-width="4" stroke-linecap="round" stroke-linejoin="round">${content}</svg>`;
  return `url("data:image/svg+xml,${encodeURIComponent(svg)}")`;
}
