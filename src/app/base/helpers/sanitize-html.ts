import { computed, signal } from '@angular/core';

type CleanMarkup = (html: string, standsApart: boolean) => Node | string;

const cleanMarkup = signal<CleanMarkup | null>(null);
let arrival: Promise<void> | undefined;

export const isSanitizerLoaded = computed(() => !!cleanMarkup());

/** Fetched apart from the start, whose first page has no markup. One that did not come is fetched anew by the next call. */
export function loadSanitizer(): Promise<void> {
  arrival ??= import('./html-sanitizer').then(
    (module) => cleanMarkup.set(module.cleanMarkup),
    (failure) => {
      arrival = undefined;
      throw failure;
    },
  );
  return arrival;
}

/**
 * Server and user HTML without anything that runs as script, in a span that is not on the page. Links into the client,
 * classes and styles stay. Until the sanitizer is there the words stand alone, and an effect that asked for them runs
 * again when it comes. A text in a shadow root stands apart and keeps its own stylesheet.
 */
export function sanitizeHtml(text: string | null | undefined, standsApart = false): HTMLElement | null {
  if (!text) {
    return null;
  }
  // Images and handlers of a document that is not shown neither load nor run.
  const span = document.implementation.createHTMLDocument('').createElement('span');
  span.className = 'sanitized-content';
  span.innerHTML = text;
  if ([...span.childNodes].every(({ nodeType }) => nodeType === Node.TEXT_NODE)) {
    return span;
  }
  const clean = cleanMarkup();
  if (!clean) {
    loadSanitizer().catch(() => undefined);
  }
  span.replaceChildren(clean ? clean(text, standsApart) : wordsOf(span));
  return span;
}

export function sanitizeHtmlString(text: string | null | undefined): string | null {
  return sanitizeHtml(text)?.outerHTML ?? null;
}

/** What markup keeps apart must not run together without it. */
function wordsOf(content: HTMLElement): string {
  content.querySelectorAll('script, style, noscript, template').forEach((element) => element.remove());
  content.querySelectorAll('br, p, div, li').forEach((element) => element.after(' '));
  return content.textContent.trim();
}
