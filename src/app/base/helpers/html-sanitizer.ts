import DOMPurify from 'dompurify';

/** Cleans markup of everything that could run as script; links into the client, classes and styles stay. */
export function cleanMarkup(html: string): DocumentFragment | string {
  const content = DOMPurify.sanitize(html, {
    ADD_TAGS: ['info'],
    ADD_ATTR: ['navigateto', 'navigationtype', 'groupname', 'text', 'target'],
    // The first is judged by what follows the app's links; in the others, words for people, a colon makes no address.
    ADD_URI_SAFE_ATTR: ['navigateto', 'groupname', 'text'],
    RETURN_DOM_FRAGMENT: true,
  });
  return content ?? '';
}
