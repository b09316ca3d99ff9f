const ROUNDS = 8;

/**
 * `noscript`: the page, where scripts run, reads its content otherwise than the document that is cleaned here. `meta` and
 * `base` reach beyond the text: they lead the whole page, or its addresses, elsewhere. What `object` and `embed` hold may
 * be a page with scripts of its own.
 */
const removedElements = new Set(['script', 'noscript', 'meta', 'base', 'object', 'embed']);

/**
 * Server and user HTML without anything that runs as script, in a span that is not on the page. Links into the client,
 * classes and styles stay.
 */
export function sanitizeHtml(text: string | null | undefined): HTMLElement | null {
  if (!text) {
    return null;
  }
  // Images and handlers of a document that is not shown neither load nor run.
  const span = document.implementation.createHTMLDocument('').createElement('span');
  span.className = 'sanitized-content';

  // Markup can be built to change its meaning when it is written out and read again: clean until it no longer does.
  let html = text;
  for (let round = 0; round < ROUNDS; round++) {
    span.innerHTML = html;
    clean(span);
    if (span.innerHTML === html) {
      return span;
    }
    html = span.innerHTML;
  }
  span.textContent = span.textContent;
  return span;
}

export function sanitizeHtmlString(text: string | null | undefined): string | null {
  return sanitizeHtml(text)?.outerHTML ?? null;
}

function clean(root: ParentNode): void {
  for (const element of root.querySelectorAll('*')) {
    const name = element.localName.toLowerCase();
    if (removedElements.has(name) || element.hasAttribute('srcdoc')) {
      element.remove();
      continue;
    }
    for (const attribute of [...element.attributes]) {
      if (runsScript(attribute)) {
        element.removeAttributeNode(attribute);
      }
    }
    if (element instanceof HTMLTemplateElement) {
      clean(element.content);
    }
  }
}

function runsScript({ name, value }: Attr): boolean {
  if (/^on/i.test(name)) {
    return true;
  }
  // Addresses are read without blanks and control characters; an animation gives several in `values`.
  const addresses = value.replace(/[\s\p{Cc}]+/gu, '').toLowerCase();
  return (name === 'values' ? addresses.split(';') : [addresses]).some((address) => address.startsWith('javascript:'));
}
