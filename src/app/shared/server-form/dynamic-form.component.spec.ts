import { Injectable } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { provideTranslateService } from '@ngx-translate/core';
import { provideStore, State, Store } from '@ngxs/store';
import { loadSanitizer } from '@app/base/helpers';
import type { ServerMessage } from '@app/base/types';
import { ExceptionsSendFieldMessages } from '@app/server/errors/exception.actions';
import { ExceptionState } from '@app/server/errors/exception.state';
import { FormUpdateFormValidation } from '@app/interaction/form/form.actions';
import { ModalService } from '@app/interaction/modal/modal.service';
import type {
  DynamicForm,
  DynamicFormField,
  DynamicFormOptions,
  DynamicFormSection,
} from '@app/interaction/server-form';
import { SymbolicLinkService } from '@app/interaction/symbolic-links/symbolic-link.service';
import { DynamicFormComponent } from './dynamic-form.component';

/**
 * The base of most fields here. It is spread first, so that later properties win, as with
 * `visible: false` for a hidden field.
 */
const text = { $type: 'FieldOfString', visible: true, input: true };
/**
 * The keys are the codes that go into the data, the values are the words on the page: a click on
 * 'Sell' gives 'A'.
 */
const election = { A: 'Sell', B: 'Keep' };

/** The test's page has no view: this brings an element into it, or out of it. */
let moveIntoView: (target: Element | null, isIntersecting: boolean) => void;
vi.stubGlobal(
  'IntersectionObserver',
  class {
    /**
     * Each new observer takes over `moveIntoView`, so a call reports to the observer that was
     * created last.
     */
    constructor(report: (entries: object[]) => void) {
      const bounds = { width: 390, height: 80 };
      moveIntoView = (target, isIntersecting) =>
        report([{ target, isIntersecting, boundingClientRect: bounds, rootBounds: bounds }]);
    }
    /**
     * Watching reports nothing by itself; an element changes its visibility only when a test says
     * so.
     */
    observe(): void {}
    disconnect(): void {}
    unobserve(): void {}
  },
);

beforeAll(() => loadSanitizer());

/** The forms stand on the pages of a wizard. */
@State({ name: 'flow', defaults: { currentFlow: 'wizard', run: 1, wizard: { setCurrentStepAction: {} } } })
@Injectable()
class RunningWizard {}

/**
 * Configures the test module and creates the component, so a test calls it once and hands over
 * further forms through `show`. A second configuration would fail, because the injector is already
 * in use by then.
 */
async function render(form: DynamicForm, options: Partial<DynamicFormOptions> = {}, readonly = false) {
  TestBed.configureTestingModule({
    providers: [
      provideStore([ExceptionState, RunningWizard]),
      provideTranslateService({ lang: 'en' }),
      { provide: ModalService, useValue: {} },
      { provide: SymbolicLinkService, useValue: {} },
    ],
  });
  const fixture = TestBed.createComponent(DynamicFormComponent);
  // Waits after setting the input, so that callers find the fields of the new form and not those
  // of the one before.
  const show = async (next: DynamicForm | null): Promise<void> => {
    fixture.componentRef.setInput('form', next);
    await fixture.whenStable();
  };
  fixture.componentRef.setInput('options', options);
  fixture.componentRef.setInput('readonly', readonly);
  await show(form);
  const page: HTMLElement = fixture.nativeElement;
  // Looks the element up at each call, since another form brings new elements and a kept reference
  // would point to a removed one.
  const input = (name: string) => page.querySelector(`input[name="${name}"]`) as HTMLInputElement;
  // Setting `value` from a script fires no event. Both events are sent by hand, as if somebody
  // typed and then left the field.
  const type = async (name: string, value: string): Promise<void> => {
    input(name).value = value;
    input(name).dispatchEvent(new Event('input', { bubbles: true }));
    input(name).dispatchEvent(new Event('blur'));
    await fixture.whenStable();
  };
  const view = fixture.componentInstance;
  // Gives undefined when the data has no entry of that name, which differs from the null of an
  // empty field.
  const value = (name: string) => view.getFormData()[name]?.value;
  /** The texts and the fields in their order. */
  const order = () =>
    [...page.querySelectorAll('.fields > *')].map((element) => {
      // Texts are drawn inside a shadow root, which a query from the page does not enter. An
      // element without such a text counts as a field and is listed by its input's name, or by its
      // own name if it holds no named input.
      const content = element.firstElementChild?.shadowRoot?.querySelector('.sanitized-content');
      return content ? content.innerHTML : (element.querySelector('input[name]') ?? element).getAttribute('name');
    });
  return { fixture, view, page, show, type, input, value, order };
}

/**
 * Wraps the fields into one section called 'S', which is why 'S' comes back as `formId` in the
 * data.
 */
const section = (fields: DynamicFormField[], more: DynamicFormSection = {}): DynamicForm => ({
  sections: { S: { fields, ...more } },
});

describe('texts of a form', () => {
  // Covers each kind of marker: a field only shown, a field to fill in, a division into two texts,
  // and two names that no field has. Neither of the last two leaves a trace in the result.
  const content = 'from ##day## to ##city## on<!-- SECTION_DIVIDER -->then ##unknown####none##';
  const fields = [
    { ...text, name: 'rest' },
    { ...text, name: 'city', value: 'Basel' },
    { $type: 'FieldOfString', name: 'day', visible: true, value: '<b>##city##</b>' },
  ];

  // 'day' takes no input, so its value replaces the marker; the marker inside that value is not
  // filled in again and leaves `<b></b>`. 'city' leaves a gap in its text and follows as a field.
  // 'rest' is named by no marker and comes last.
  it('show what is only shown in place and lead to the fields to fill in', async () => {
    const { order } = await render(section(fields, { content }));
    expect(order()).toEqual(['from <b></b> to  on', 'city', 'then ', 'rest']);
  });

  it('come without the other fields where the page wants so', async () => {
    const { order } = await render(section(fields, { content }), { includeUnusedFormFields: false });
    // 'city' stays because the text names it; 'rest' goes because nothing does.
    expect(order()).toEqual(['from <b></b> to  on', 'city', 'then ']);
  });

  it('show every field of a form that is only read', async () => {
    const { order, view } = await render(section(fields, { content }), {}, true);
    // In a read-only form even 'city' is written into the text, as a disabled box. It therefore
    // has no entry in the data, whereas 'rest', which no marker names, is still a field and is
    // sent with null.
    expect(order()[0]).toContain('value="Basel" disabled');
    expect(view.getFormData()).toEqual({ rest: { formId: 'S', name: 'rest', value: null, displayValue: null } });
  });

  it('may spread the choices of one field', async () => {
    const field = {
      ...text,
      name: 'way',
      label: 'Way',
      members: election,
      multiSelectType: 'SINGLE_EXPANDED',
    } as const;
    // A marker with a code shows just that choice, so each place holds one radio button. Both
    // write to the same control: after A, a click on B replaces the value.
    const { page, value } = await render(section([field], { content: 'Now: ##way:A## Later: ##way:B##' }));
    const groups = [...page.querySelectorAll('tlm-radio-group')];
    expect(groups.map((group) => group.textContent?.trim())).toEqual(['Sell', 'Keep']);
    groups[0].querySelector('input')?.click();
    expect(value('way')).toBe('A');
    groups[1].querySelector('input')?.click();
    expect(value('way')).toBe('B');
  });
});

describe('values of a form', () => {
  it('stay while an equal form comes again, and start anew with another one', async () => {
    // Builds a new object at each call, so the second form equals the first by content and not by
    // identity.
    const form = () => section([{ ...text, name: 'city', value: 'Basel' }]);
    const { show, type, value, input } = await render(form());
    await type('city', 'Bern');
    await show(form());
    expect([value('city'), input('city').value]).toEqual(['Bern', 'Bern']);
    await show(section([{ ...text, name: 'city', value: 'Chur' }]));
    expect([value('city'), input('city').value]).toEqual(['Chur', 'Chur']);
    // Typing once more shows that the visible field is bound to the new form's control, not to the
    // one it replaced.
    await type('city', 'Zug');
    expect(value('city')).toBe('Zug');
  });

  // The server sends a display text without a value. Until somebody types, the field counts as
  // filled although it is mandatory, and the display text goes back with a null value. Any typing
  // drops the display text for good, so emptying the field then makes it invalid.
  it('keep a masked text until it is typed over or emptied', async () => {
    const masked = { ...text, name: 'iban', displayValue: 'CH93 ••', mandatory: true };
    const { view, type } = await render(section([masked]));
    const sent = () => [view.isFormValid(), view.getFormData()['iban'].value, view.getFormData()['iban'].displayValue];
    expect(sent()).toEqual([true, null, 'CH93 ••']);
    await type('iban', 'CH56');
    expect(sent()).toEqual([true, 'CH56', null]);
    await type('iban', '');
    expect(sent()).toEqual([false, '', null]);
  });

  // Each row holds a title, the field, the typed text, the value in the data and the validity. An
  // emptied number becomes null and passes a lower bound unless the field is mandatory. A refused
  // value is still handed out: 6 with a maximum of 5 gives 6 and an invalid form.
  it.each<[string, DynamicFormField, string, unknown, boolean]>([
    ['a number', { $type: 'FieldOfNumber' }, '12.5', 12.5, true],
    ['no number', { $type: 'FieldOfNumber', value: 3 }, '', null, true],
    ['nothing, although a lower bound is set', { $type: 'FieldOfNumber', min: 1 }, '', null, true],
    ['nothing where something is wanted', { $type: 'FieldOfNumber', min: 1, mandatory: true }, '', null, false],
    ['too much', { $type: 'FieldOfNumber', max: 5 }, '6', 6, false],
    ['five digits in place of four', { validationExpression: '^\\d{4}$' }, '40511', '40511', false],
    ['what an unreadable expression passes', { validationExpression: '(' }, 'x', 'x', true],
  ])('are %s', async (_, field, typed, sent, valid) => {
    const { view, type, value } = await render(section([{ ...text, name: 'field', ...field }]));
    await type('field', typed);
    expect([value('field'), view.isFormValid()]).toEqual([sent, valid]);
  });

  it('hold the checked codes, or nothing', async () => {
    const field = {
      ...text,
      name: 'income',
      members: { A: 'a', B: 'b' },
      multiSelectType: 'MULTIPLE',
      values: ['B'],
    } as const;
    const { page, value } = await render(section([field]));
    const boxes = [...page.querySelectorAll('input')];
    expect(value('income')).toEqual(['B']);
    boxes[0].click();
    expect(value('income')).toEqual(['A', 'B']);
    // Both boxes are checked at this point, so one click on each clears them. The value is then
    // null, not an empty list.
    boxes.forEach((box) => box.click());
    expect(value('income')).toBeNull();
  });

  it('keep the order of the rows that the server sent', async () => {
    const members = [
      { plan: 'A', sell: true },
      { plan: 'B', sell: false },
      { plan: 'A', sell: null },
    ];
    const sell = { name: 'sell', label: 'Sell', $type: 'ColumnFieldOfBoolean', input: true, visible: true };
    const table = { name: 'rows', visible: true, groupBy: 'plan', members, columns: [sell, { name: 'plan' }] };
    const { page, value } = await render(section([table]));
    const boxes = [...page.querySelectorAll('input')];
    // Grouping by plan puts the two A rows together, so the boxes stand for the first, third and
    // second member. An unset value shows as unchecked.
    expect(boxes.map(({ checked }) => checked)).toEqual([true, false, false]);
    // The second box belongs to the third member. The expected list has its change in third place,
    // which shows that grouping affects the display and not the data.
    boxes[1].click();
    boxes[0].click();
    expect(value('rows')).toEqual([
      { plan: 'A', sell: false },
      { plan: 'B', sell: false },
      { plan: 'A', sell: true },
    ]);
  });

  it('show in a row of a long table that was out of view', async () => {
    const members = Array.from({ length: 120 }, () => ({ sell: false }));
    const sell = { name: 'sell', label: 'Sell', $type: 'ColumnFieldOfBoolean', input: true, visible: true };
    const { page, fixture } = await render(section([{ name: 'rows', visible: true, members, columns: [sell] }]));
    // The first block of the long table is enough here; its two rows are read again at the end.
    const rows = page.querySelector('tlm-long-list-block')!;
    rows.querySelector('input')!.click();
    rows.querySelector('input')!.blur();
    // Out of view, the block drops its inputs; back in view, it builds new ones. The new box has
    // to take its state from the control, as the clicked element is gone.
    for (const isInView of [false, true]) {
      moveIntoView(rows, isInView);
      await vi.waitFor(() => {
        fixture.detectChanges();
        expect(!!rows.querySelector('input')).toBe(isInView);
      });
    }
    expect([...rows.querySelectorAll('input')].map(({ checked }) => checked)).toEqual([true, false]);
  });

  it('are there again when the page is made anew, as far as the server still asks for them', async () => {
    const shares = { name: 'shares', $type: 'ColumnFieldOfInteger', input: true, visible: true, value: 5 };
    const form = (plans: string[], members: DynamicFormField['members']) =>
      section([
        { ...text, name: 'city', value: 'Basel' },
        { ...text, name: 'kept', members, multiSelectType: 'SINGLE_EXPANDED' },
        { ...text, name: 'gone', members, multiSelectType: 'SINGLE_EXPANDED' },
        { name: 'rows', visible: true, members: plans.map((plan) => ({ plan })), columns: [shares, { name: 'plan' }] },
      ]);
    const { fixture, page, type } = await render(form(['A', 'B'], election));
    await type('city', 'Bern');
    // Two groups with two choices each give four inputs: the first is 'A' of 'kept', the fourth is
    // 'B' of 'gone'.
    const [sell, , , keep] = page.querySelectorAll<HTMLElement>('tlm-radio-group input');
    sell.click();
    keep.click();
    for (const cell of page.querySelectorAll<HTMLInputElement>('tlm-input-table-view input')) {
      cell.value = '7';
      cell.dispatchEvent(new Event('input', { bubbles: true }));
      cell.dispatchEvent(new Event('blur'));
    }
    await fixture.whenStable();
    fixture.destroy();

    // The first component is destroyed, but the second comes from the same test module and shares
    // its services, through which the typed values survive.
    const again = TestBed.createComponent(DynamicFormComponent);
    // A page may ask for its controls before it hands over the form.
    again.componentInstance.parentForm();
    // The server now offers only 'A', and plan C in place of B. So 'kept' keeps its 'A', 'gone'
    // loses its 'B' and becomes null, the row of plan A keeps 7, and the row of plan C starts with
    // the column's 5.
    again.componentRef.setInput('form', form(['A', 'C'], { A: 'Sell' }));
    await again.whenStable();
    const data = again.componentInstance.getFormData();
    expect(Object.entries(data).map(([name, { value }]) => [name, value])).toEqual([
      ['city', 'Bern'],
      ['kept', 'A'],
      ['gone', null],
      [
        'rows',
        [
          { plan: 'A', shares: 7 },
          { plan: 'C', shares: 5 },
        ],
      ],
    ]);
  });

  it('come from every section but those for paper, the later one of two names', async () => {
    const field = (value: string) => ({ ...text, name: 'same', value });
    // Sections one and two share a field name, and the later one wins with '2'. The printed
    // section would win with '3' if it were not left out. An invisible field still belongs to the
    // data.
    const { view, show } = await render({
      sections: {
        one: { fields: [field('1'), { ...field('hidden'), name: 'hidden', visible: false }] },
        two: { fields: [field('2')], accordionData: { title: 'Two' } },
        paper: { fields: [field('3')], mode: 'PRINT' },
      },
    });
    expect(view.getFormData()).toEqual({
      same: { formId: 'two', name: 'same', value: '2', displayValue: null },
      hidden: { formId: 'one', name: 'hidden', value: 'hidden', displayValue: null },
    });
    // Without a form there are no sections, so the data is empty and does not keep the earlier
    // values.
    await show(null);
    expect(view.getFormData()).toEqual({});
  });
});

it('unfolds the section of a field that is missing or refused', async () => {
  const folded = { fields: [{ ...text, name: 'city', mandatory: true }], accordionData: { title: 'More' } };
  const { fixture, page } = await render({ sections: { one: folded, two: { fields: [] } } });
  const store = TestBed.inject(Store);
  // The field stays in the page while its section is folded; only the `hidden` attribute on the
  // surrounding element tells the difference.
  const isFolded = () => page.querySelector('[name=city]')!.closest('.fields')!.hasAttribute('hidden');
  const refuse = (field: string) => new ExceptionsSendFieldMessages([{ field, text: 'No' } as ServerMessage]);
  // A message for an unknown field leaves the section folded. 'city[2]' has to find 'city' despite
  // the index, and the validation action finds the mandatory field empty.
  for (const [action, unfolds] of [
    [refuse('street'), false],
    [refuse('city[2]'), true],
    [new FormUpdateFormValidation(), true],
  ] as const) {
    store.dispatch(action);
    await fixture.whenStable();
    expect(isFolded()).toBe(!unfolds);
    if (unfolds) {
      // Folds the section again, so that the next action starts from the same state.
      page.querySelector<HTMLElement>('.accordion')!.click();
    }
  }
});

it('tells of Enter in fields of one line only', async () => {
  const area = { ...text, $type: 'TextAreaFieldOfString', name: 'area' };
  const { view, page } = await render(section([{ ...text, name: 'line' }, area]));
  let count = 0;
  view.tlmKeypadEnter.subscribe(() => count++);
  // The event has to bubble, because the component listens on the form element and not on each
  // field.
  const release = (selector: string) =>
    page.querySelector(selector)?.dispatchEvent(new KeyboardEvent('keyup', { key: 'Enter', bubbles: true }));
  release('textarea');
  expect(count).toBe(0);
  release('input');
  expect(count).toBe(1);
});
