/*
 * Checks the small helpers: version comparison, enumeration names, query texts, masked values and
 * changes to page elements. The element cases build detached markup and call a helper twice where
 * a repeated call must replace the earlier result instead of adding to it.
 */
import { ElectionStatus, MessageSeverity } from '../enums';
import {
  addSymbolicLinkHandler,
  enumToString,
  findSiblingElement,
  getDisplayValue,
  getRawValue,
  isAppVersionAtLeast,
  linkToLabelById,
  toAnonymizable,
  toQueryString,
} from '.';

// Parts are compared as numbers from the left, and the first difference decides: 3.27.9 passes at
// 28 against 27. A missing part counts as 0, so 3.28.1 asks for more than 3.28, and 28b is read as
// 28.
it.each([
  [null, true],
  ['3', true],
  ['3.27.9', true],
  ['3.28.0', true],
  ['3.28b', true],
  ['3.28.1', false],
  ['3.29', false],
  ['10', false],
])('a client of version 3.28 is recent enough for %s: %s', (minimum, recent) => {
  expect(isAppVersionAtLeast(minimum, '3.28 (336)')).toBe(recent);
});

it('names enumeration members by name and number', () => {
  expect(['ERROR', 1, 9, null].map((value) => enumToString(MessageSeverity, value))).toEqual([
    'ERROR',
    'ERROR',
    null,
    null,
  ]);
  // The number 0 must not be taken for a missing value.
  expect(enumToString(ElectionStatus, 0)).toBe('NEW');
});

// An empty object still gives the question mark; a null parameter keeps its name with nothing
// after the sign.
it.each([
  [null, ''],
  [{}, '?'],
  [{ a: null }, '?a='],
  [{ documentId: 5, documentType: 'attachment' }, '?documentId=5&documentType=attachment'],
])('writes %o as the query %j', (parameters, query) => expect(toQueryString(parameters)).toBe(query));

describe('masked values', () => {
  const masked = { $type: 'AnonymizableOfString', value: null, displayValue: '***12' };

  it('sends an untouched value with its masked text and a new one without', () => {
    // Null with a previous record means untouched, so the masked text survives; any new value
    // clears it.
    expect(toAnonymizable(null, masked)).toEqual(masked);
    expect(toAnonymizable('new', masked)).toEqual({ ...masked, value: 'new', displayValue: null });
    expect(toAnonymizable('new')).toEqual({ $type: 'AnonymizableOfString', value: 'new', displayValue: null });
  });

  it('shows the masked text, else the value', () => {
    // An empty masked text counts as none, so the value 5 is shown.
    expect([masked, { displayValue: '', value: 5 }, { value: null }, null].map(getDisplayValue)).toEqual([
      '***12',
      '5',
      '',
      '',
    ]);
    expect([getRawValue(masked), getRawValue('text'), getRawValue({ value: 'x' })]).toEqual([null, 'text', 'x']);
  });
});

describe('elements', () => {
  const element = (html: string): HTMLElement => Object.assign(document.createElement('div'), { innerHTML: html });

  it('hands a tap on a link to the latest handler, once, and stays on the page', () => {
    const content = element('<a navigateto="TASKS" navigationtype="internal">go</a><a href="#">other</a>');
    const [earlier, handler] = [vi.fn(), vi.fn()];
    addSymbolicLinkHandler(content, earlier);
    addSymbolicLinkHandler(content, handler);
    const link = content.querySelector('a')!;
    // Without cancelable, preventDefault would have no effect and the check below would fail.
    const click = new MouseEvent('click', { cancelable: true });
    link.dispatchEvent(click);
    expect(click.defaultPrevented).toBe(true);
    expect(earlier).not.toHaveBeenCalled();
    expect(handler.mock.calls).toEqual([[link, 'TASKS', 'internal']]);
  });

  it('ties the label of an item to its control', () => {
    const content = element('<ion-item><ion-label>Yes</ion-label><i></i></ion-item>');
    const control = content.querySelector('i')!;
    linkToLabelById(control, 'yes');
    // The second call finds the label made by the first and changes its target, so no further
    // wrapper appears.
    linkToLabelById(control, 'agreed');
    expect(content.innerHTML).toBe(
      '<ion-item><i></i><label for="agreed"><ion-label>Yes</ion-label></label></ion-item>',
    );
    expect(findSiblingElement(control, 'ion-label')?.textContent).toBe('Yes');
    // A named ancestor that does not exist gives null; the parent is not searched instead.
    expect(findSiblingElement(control, 'i', 'section')).toBeNull();
  });
});
