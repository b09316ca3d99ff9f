import DOMPurify from 'dompurify';

/**
 * Cleans markup of everything that could run as script; links into the client, classes and styles stay. A stylesheet is for
 * texts that stand apart: it would change the whole app.
 */
export function cleanMarkup(html: string, standsApart: boolean): DocumentFragment | string {
  const content = DOMPurify.sanitize(html, {
    ADD_TAGS: ['info'],
    ADD_ATTR: ['navigateto', 'navigationtype', 'groupname', 'text', 'target'],
    // The first is judged by what follows the app's links; in the others, words for people, a colon makes no address.
    ADD_URI_SAFE_ATTR: ['navigateto', 'groupname', 'text'],
    FORBID_TAGS: standsApart ? [] : ['style'],
    // Both could lift a part of the text above the app.
    FORBID_ATTR: ['popover', 'commandfor'],
    // A stylesheet at the beginning would count as the head of a page and be lost.
    FORCE_BODY: true,
    RETURN_DOM_FRAGMENT: true,
  });
  return content ?? '';
}
