type LinkHandler = (link: HTMLAnchorElement, target: string | null, navigationType: string | null) => void;

const HANDLER = 'symbolic-link-handler';

/** Hands the taps on links into the client to a handler, in place of the one of an earlier call. */
export function addSymbolicLinkHandler(element: Element, handler: LinkHandler): void {
  for (const link of element.querySelectorAll<HTMLAnchorElement & { [HANDLER]?: EventListener }>('a[navigateto]')) {
    link.setAttribute('href', 'javascript:void(0);');
    const target = link.getAttribute('navigateto');
    const navigationType = link.getAttribute('navigationtype');
    const onClick = (event: Event): void => {
      event.preventDefault();
      handler(link, target, navigationType);
    };
    if (link[HANDLER]) {
      link.removeEventListener('click', link[HANDLER]);
    }
    link[HANDLER] = onClick;
    link.addEventListener('click', onClick);
  }
}

/** Ties the label of a list item to a control, so that a tap on the label reaches the control. */
export function linkToLabelById(element: Element, id: string, container = 'ion-item', label = 'ion-label'): void {
  const item = element.closest(container);
  if (item) {
    findOrCreateChildWrapper(item, 'label', label)?.setAttribute('for', id);
  }
}

/** The first wrapper inside an element, or a new one around the first child that matches. */
export function findOrCreateChildWrapper(element: Element, wrapper: string, child: string): Element | null {
  const wrapped = element.querySelector(child);
  return element.querySelector(wrapper) ?? (wrapped && createWrapperElement(wrapped, wrapper));
}

/** Moves an element into a new one, which becomes the last child of its parent. */
export function createWrapperElement(element: Element, tagName: string): Element {
  const wrapper = element.ownerDocument.createElement(tagName);
  element.parentElement?.append(wrapper);
  wrapper.append(element);
  return wrapper;
}

/** The first match inside the closest ancestor of a kind, or inside the parent. */
export function findSiblingElement(element: Element, selector: string, ancestor?: string): Element | null {
  return (ancestor ? element.closest(ancestor) : element.parentElement)?.querySelector(selector) ?? null;
}

export function blurActiveElement(): void {
  (document.activeElement as HTMLElement | null)?.blur();
}
