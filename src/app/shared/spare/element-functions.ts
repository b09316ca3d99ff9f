// Class and attribute handling, searching, inserting and wrapping. What changes an element gives it back.

export function AddClass<E extends Element>(element: E, name: string): E {
  if (name.trim() && !HasClass(element, name)) {
    element.setAttribute('class', `${classText(element).trim()} ${name}`);
  }
  return element;
}

export function RemoveClass<E extends Element>(element: E, name: string): E {
  if (HasClass(element, name)) {
    const others = classText(element).split(' ');
    element.setAttribute('class', others.filter((part) => part !== name.trim()).join(' '));
  }
  return element;
}

export function HasClass(element: Element, name: string): boolean {
  return !!name.trim() && classText(element).split(' ').includes(name.trim());
}

function classText(element: Element): string {
  return element.getAttribute('class') ?? '';
}

/** A selector that begins with ">" finds direct children only. */
export function Find(element: Element, selector: string): Element[] {
  const text = selector.trim();
  if (!text) {
    return [element];
  }
  try {
    return [...element.querySelectorAll(text.startsWith('>') ? `:scope ${text}` : text)];
  } catch {
    return [];
  }
}

/** The texts that are shown: no white space, scripts or styles. */
export function TextNodes(element: Element): Text[] {
  const walker = element.ownerDocument.createTreeWalker(element, NodeFilter.SHOW_TEXT);
  const nodes: Text[] = [];
  while (walker.nextNode()) {
    nodes.push(walker.currentNode as Text);
  }
  return nodes.filter((node) => node.data.trim() && !node.parentElement?.closest('script, style'));
}

/** Puts every text into an element of its own, made from a tag name or markup; once wrapped it stays as it is. */
export function WrapText<E extends Element>(element: E, tag: string): E {
  for (const node of TextNodes(element)) {
    const wrapper = makeElement(element.ownerDocument, tag);
    const opening = wrapper.outerHTML.split('>')[0];
    const parent = node.parentElement;
    if (parent?.tagName === 'TEXTAREA' || parent?.outerHTML.startsWith(opening + '>')) {
      continue;
    }
    wrapper.textContent = node.data.replace('\r', '').replace('\n', '');
    node.replaceWith(wrapper);
  }
  return element;
}

function makeElement(document: Document, tag: string): Element {
  const template = document.createElement('template');
  template.innerHTML = tag;
  return template.content.firstElementChild ?? document.createElement(tag.replace(/[^a-z]/gi, ''));
}

/** The ancestors, nearest first, up to the body. */
export function Parents(element: Element): Element[] {
  const parents: Element[] = [];
  for (let parent = element.parentElement; parent; parent = parent.parentElement) {
    parents.push(parent);
    if (parent === element.ownerDocument.body) {
      break;
    }
  }
  return parents;
}

/** The nearest ancestor that matches, never the element itself. */
export function Closest(element: Element, selector: string): Element | null {
  return Parents(element).find((parent) => parent.matches(selector)) ?? null;
}

export function Attr<E extends Element>(element: E, name: string, value: string | null): E {
  if (!name.trim()) {
    return element;
  }
  if (value === null) {
    element.removeAttribute(name);
  } else {
    element.setAttribute(name, value);
  }
  return element;
}

export function RemoveAttr<E extends Element>(element: E, name: string): E {
  return Attr(element, name, null);
}

export function GetAttributeNames(element: Element): string[] {
  return element.getAttributeNames();
}

export function Append<E extends Element>(element: E, node?: Node | null): E {
  if (node) {
    element.append(node);
  }
  return element;
}

export function Prepend<E extends Element>(element: E, node?: Node | null): E {
  if (node) {
    element.prepend(node);
  }
  return element;
}

export function AppendTo<E extends Element>(element: E, parent: Element): E {
  Append(parent, element);
  return element;
}

export function PrependTo<E extends Element>(element: E, parent: Element): E {
  Prepend(parent, element);
  return element;
}

export function InsertAfter<E extends Element>(element: E, reference: Node): E {
  reference.parentNode?.insertBefore(element, reference.nextSibling);
  return element;
}

export function InsertBefore<E extends Element>(element: E, reference: Node): E {
  reference.parentNode?.insertBefore(element, reference);
  return element;
}

/** Gives the new element; after a text, which may hold markup, the old one, which has left the page. */
export function ReplaceWith(element: Element, replacement: string | Element): Element {
  if (typeof replacement === 'string') {
    element.outerHTML = replacement;
    return element;
  }
  element.replaceWith(replacement);
  return replacement;
}

export function Text<E extends HTMLElement>(element: E, text?: string): E {
  if (text !== undefined) {
    element.textContent = text;
  }
  return element;
}

export function Html<E extends Element>(element: E, markup?: string | null): E {
  if (markup !== undefined && markup !== null) {
    element.innerHTML = markup;
  }
  return element;
}

export function Empty<E extends Element>(element: E): E {
  element.replaceChildren();
  return element;
}

/** Makes an event of a type happen on the element. */
export function On<E extends Element>(element: E, type: string, bubbles = true): E {
  element.dispatchEvent(new Event(type, { bubbles, cancelable: true }));
  return element;
}

/** A detached element gives itself. */
export function ParentElement(node: Node): Element | null {
  return node.parentElement ?? (node instanceof Element ? node : null);
}
