/*
 * Checks what becomes of markup before it is shown. Until the sanitizer is loaded, the words alone
 * come through; afterwards, permitted markup stays and script is removed. Loading affects the
 * later calls in this file, so the first test has to run before the group that loads the
 * sanitizer. The last cases parse each result again and search the resulting elements.
 */
import { loadSanitizer, sanitizeHtml, sanitizeHtmlString } from '.';

it('shows the words alone until the sanitizer is there', async () => {
  const html = '<p onclick="attack()">One</p><p>Two &amp; three</p><script>attack()</script>';
  // The space between One and Two stands for the paragraph border, and the ampersand stays escaped
  // because the result is markup.
  expect(sanitizeHtmlString(html)).toBe('<span class="sanitized-content">One Two &amp; three</span>');
  await loadSanitizer();
  expect(sanitizeHtmlString(html)).toBe('<span class="sanitized-content"><p>One</p><p>Two &amp; three</p></span>');
});

describe('sanitizeHtml', () => {
  beforeAll(() => loadSanitizer());

  // Results are compared character by character, so these samples are written as a browser
  // serialises them: quoted attributes, escaped ampersands and an explicit tbody. The colons in
  // market: and Note: test attributes that are exempt from the address check.
  it.each([
    '<p class="T1" style="color: red">Sell <a navigateto="TASKS" navigationtype="internal" href="#">now</a><br></p>',
    '<a navigateto="ORDER_ENTRY?planModuleId=5">x</a><a navigateto="services/documents/get?id=7">x</a>',
    '<a navigateto="market://details?id=app">x</a><a href="https://talvor.example/?a=1&amp;b=2" target="_blank">site</a>',
    '<info text="Note: why?">more <b>words</b></info>',
    '<div groupname="At first: one" class="CollapsibleView DefaultExpandedCollapsibleView" id="terms">x</div>',
    '<table><tbody><tr><td colspan="2">x</td></tr></tbody></table>',
  ])('keeps %s', (html) => {
    expect(sanitizeHtmlString(html)).toBe(`<span class="sanitized-content">${html}</span>`);
  });

  // The second argument decides about the stylesheet alone; popover and commandfor go in both
  // cases.
  it('keeps a stylesheet only with a text that stands apart, and lifts nothing above the page', () => {
    const html = '<style>b { color: red }</style><b popover="">x</b><button commandfor="a">y</button>';
    expect(sanitizeHtml(html)?.innerHTML).toBe('<b>x</b><button>y</button>');
    expect(sanitizeHtml(html, true)?.innerHTML).toBe('<style>b { color: red }</style><b>x</b><button>y</button>');
  });

  it('gives plain text as it is, and nothing for nothing', () => {
    // The less-than sign and the ampersand must come back as characters, not be read as markup.
    expect(sanitizeHtml('1 < 2 & on time')?.textContent).toBe('1 < 2 & on time');
    expect([sanitizeHtml(''), sanitizeHtmlString(null)]).toEqual([null, null]);
  });

  // The samples vary case, spaces, character references and nesting. Form fields named attributes
  // or childNodes shadow the form's own properties of these names, so a cleaner that walks the
  // tree through them would read a field instead.
  it.each([
    '<script>attack()</script>',
    '<SCRIPT SRC=//evil.example/x.js></SCRIPT>',
    '<img src=x onerror=attack()>',
    '<img src=x ONERROR="attack()"',
    '<svg/onload=attack()>',
    '<svg><script>attack()</script></svg>',
    '<a href="javascript:attack()">x</a>',
    '<a href=" \u0001 JaVaScRiPt:attack()">x</a>',
    '<a href="java\tscript:attack()">x</a>',
    '<a href="java&#10;script&colon;attack()">x</a>',
    '<a href="&#106;avascript:attack()">x</a>',
    '<svg><a xlink:href="javascript:attack()"><text>x</text></a></svg>',
    '<svg><a><animate attributeName=href values="#;javascript:attack()"/></a></svg>',
    '<svg><a><set attributeName=href to=javascript:attack() /></a></svg>',
    '<form action="javascript:attack()"><button formaction="javascript:attack()">x</button></form>',
    '<iframe srcdoc="<script>attack()</script>"></iframe>',
    '<iframe src="javascript:attack()"></iframe>',
    '<object data="data:text/html,<script>attack()</script>"></object>',
    '<embed src="data:text/html,<script>attack()</script>">',
    '<template><img src=x onerror=attack()></template>',
    '<noscript><style></noscript><img src=x onerror=attack()></style></noscript>',
    '<details open ontoggle=attack()><summary>x</summary></details>',
    '<form><math><mtext></form><form><mglyph><style></math><img src=x onerror=attack()>',
    '<form onclick="attack()"><select name="attributes"></select></form>',
    '<form onclick="attack()"><input name="removeAttribute"><input name="childNodes"></form>',
    '<form onclick="attack()"><input id="attributes"><input name="parentNode"><input name="nodeName"></form>',
  ])('takes the script out of %j', (attack) => {
    const html = sanitizeHtmlString(`before ${attack}`)!;
    // An empty result would pass the search below, so the harmless word must survive.
    expect(html).toContain('before');
    // What counts is how the page reads the text.
    expect(dangersIn(Object.assign(document.createElement('div'), { innerHTML: html }))).toEqual([]);
  });
});

/** `noscript` is one: its content is text where scripts run and markup where they don't. */
function dangersIn(root: ParentNode): string[] {
  // Returns one entry per finding, so an empty list means none. Whitespace is dropped from values
  // first, because a browser ignores a tab inside "java script:" when it reads an address.
  // Template content is searched separately, as querySelectorAll does not enter it.
  return [...root.querySelectorAll('*')].flatMap((element) => [
    ...(/script$|^(object|embed)$/.test(element.localName) ? [element.localName] : []),
    ...[...element.attributes]
      .filter(({ name, value }) => /^on|srcdoc/i.test(name) || /script\s*:/i.test(value.replace(/\s/g, '')))
      .map(({ name }) => `${element.localName} ${name}`),
    ...(element instanceof HTMLTemplateElement ? dangersIn(element.content) : []),
  ]);
}
