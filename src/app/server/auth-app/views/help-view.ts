import { sanitizeHtml } from '@app/base/helpers';
import { From } from '@app/base/sequences';
import { genericHelpKey, type AuthAppHelpTopic } from './help-topics';
import { addElement, addStyleSheet } from './style-sheet';

const builtMark = 'data-authapphelp';
const markup = /<br>|<br \/>|<br\/>|<p>|<span>|<a /;
/** Stands behind every category that has a name of its own. */
const lastName = 'ZZZZZZ';

export const VisualHelpStyles = `
.AuthAppHelp { color: #15212e; font: 1rem/1.5rem sans-serif; }
.AuthAppHelp h2 { margin: 24px 0 4px; font-size: 1.25rem; font-weight: 600; }
.AuthAppHelp ul { margin: 0; padding: 0; list-style: none; }
.AuthAppHelp li { border-block-end: 1px solid #dae1e8; }
.AuthAppHelp h3 { margin: 0; padding: 12px 0; font-size: 1rem; font-weight: 600; cursor: pointer; }
.AuthAppHelp li > div { overflow: hidden; height: 0; transition: height 200ms; }
@media (prefers-reduced-motion: reduce) { .AuthAppHelp li > div { transition: none; } }
`;

export function InitializeHelpVisualContainer(container: HTMLElement): void {
  if (!container.hasAttribute(builtMark)) {
    container.setAttribute(builtMark, '');
    addStyleSheet(container, VisualHelpStyles);
    addElement(container, 'div', { className: 'AuthAppHelp' });
  }
}

/** Lists the topics by category, each folded under its title. */
export function VisualizeHelp(container: HTMLElement, topics: readonly AuthAppHelpTopic[]): void {
  InitializeHelpVisualContainer(container);
  const help = container.querySelector<HTMLElement>('.AuthAppHelp')!;
  help.replaceChildren();
  const categories = [...From(topics).GroupBy(({ category }) => category)]
    .map(({ Key: name, Values: members }) => {
      const isGeneric = members.some(({ categoryKey }) => categoryKey === genericHelpKey);
      return { name, members, order: isGeneric ? lastName : name };
    })
    .sort((one, other) => (one.order < other.order ? -1 : Number(one.order > other.order)));
  for (const { name, members } of categories) {
    addElement(help, 'h2', { textContent: name });
    const list = addElement(help, 'ul');
    members.forEach((topic) => addTopic(list, topic));
  }
}

function addTopic(list: HTMLElement, { title, contents }: AuthAppHelpTopic): void {
  const item = addElement(list, 'li');
  const heading = addElement(item, 'h3', { textContent: title, tabIndex: 0 });
  heading.role = 'button';
  const body = addElement(item, 'div');
  body.append(sanitizeHtml(withLineBreaks(contents[0].text)) ?? '');

  const show = (isExpanded: boolean) => {
    item.classList.toggle('expanded', isExpanded);
    heading.ariaExpanded = String(isExpanded);
    body.style.height = isExpanded ? `${body.scrollHeight}px` : '0';
    body.querySelectorAll('a').forEach((link) => (link.tabIndex = isExpanded ? 0 : -1));
  };
  const toggle = () => show(!item.classList.contains('expanded'));
  heading.onclick = toggle;
  heading.onkeydown = (event) => {
    if (event.key === 'Enter' || event.key === ' ') {
      event.preventDefault();
      toggle();
    }
  };
  show(false);
}

function withLineBreaks(text: string): string {
  if (text.includes('\\n')) {
    return text.replaceAll('\\n', '<br>');
  }
  return markup.test(text) ? text : text.replaceAll('\n', '<br>');
}
