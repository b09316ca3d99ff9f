const SECTION = 'CollapsibleView';
const HEADER = 'CollapsibleViewHeader';
const CONTENT = 'CollapsibleViewContent';
const EXPANDED = 'ExpandedCollapsibleView';
const EXPANDED_AT_START = 'DefaultExpandedCollapsibleView';
const FOCUSABLE = [
  'a',
  'button',
  'textarea',
  'select',
  ...['text', 'radio', 'checkbox'].map((type) => `input[type="${type}"]`),
]
  .map((element) => `${element}:not([tabindex="-1"]):not([disabled])`)
  .join();

interface Section {
  element: Element;
  button: HTMLButtonElement;
  content: HTMLElement;
  controls: readonly Element[];
}

let lastContentId = 0;

/** Turns the sections of a server text into accordions. Returns the function that takes the behaviour away again. */
export function makeSectionsCollapsible(root: ParentNode): () => void {
  const handlers = new AbortController();
  const groups = new Map<string, Element[]>();
  [...root.querySelectorAll(`.${SECTION}`)]
    .filter((element) => element.childElementCount > 0)
    .forEach((element, index) => {
      const name = element.getAttribute('groupName') ?? `CollapsibleViewGroupName${index}`;
      element.setAttribute('groupName', name);
      groups.set(name, [...(groups.get(name) ?? []), element]);
    });

  for (const elements of groups.values()) {
    const sections = elements.map(toSection).filter((section) => !!section);
    for (const section of sections) {
      section.button.addEventListener('click', () => toggle(section, sections), { signal: handlers.signal });
      if (section.element.classList.contains(EXPANDED_AT_START)) {
        // The height of the content is known only once it is on the page.
        setTimeout(() => handlers.signal.aborted || section.button.click());
      }
    }
  }
  return () => handlers.abort();
}

function toSection(element: Element): Section | null {
  const header = element.querySelector(`.${HEADER}`);
  const content = element.querySelector<HTMLElement>(`.${CONTENT}`);
  if (!header || !content) {
    return null;
  }
  content.id = `${SECTION}${++lastContentId}`;
  const button = document.createElement('button');
  button.type = 'button';
  button.className = HEADER;
  button.setAttribute('aria-controls', content.id);
  button.append(...header.childNodes);
  header.replaceWith(button);
  const section = {
    element: button.parentElement ?? element,
    button,
    content,
    controls: [...content.querySelectorAll(FOCUSABLE)],
  };
  describe(section, false);
  return section;
}

function toggle(section: Section, group: readonly Section[]): void {
  if (isOpen(section)) {
    close(section);
    return;
  }
  group.filter((other) => other !== section && isOpen(other)).forEach(close);
  const { style, scrollHeight } = section.content;
  // Content that is not on screen yet has no height to open to.
  style.maxHeight = scrollHeight ? `${scrollHeight}px` : 'none';
  describe(section, true);
  // What grows later, such as a section inside this one, must not be cut.
  section.content.addEventListener('transitionend', () => isOpen(section) && (style.maxHeight = 'none'), {
    once: true,
  });
}

function close(section: Section): void {
  const { style, scrollHeight } = section.content;
  if (style.maxHeight === 'none') {
    // Heights are animated between lengths only; reading the height makes the browser take this one first.
    style.maxHeight = `${scrollHeight}px`;
    void section.content.offsetHeight;
  }
  style.maxHeight = '0px';
  describe(section, false);
}

function isOpen({ button }: Section): boolean {
  return button.getAttribute('aria-expanded') === 'true';
}

function describe({ element, button, content, controls }: Section, open: boolean): void {
  element.classList.toggle(EXPANDED, open);
  button.setAttribute('aria-expanded', String(open));
  content.setAttribute('aria-hidden', String(!open));
  for (const control of controls) {
    if (open) {
      control.removeAttribute('tabindex');
    } else {
      control.setAttribute('tabindex', '-1');
    }
  }
}
