import type { Page } from '@playwright/test';
import { choiceField, numberField, section, shownField, textField } from '../../participant-server/server-forms/fields';
import { MoreScreen } from '../screens/more-screen';
import { ServerFormScreen } from '../screens/server-form-screen';
import { pressBackButton } from '../support/back-button';
import type { Control } from '../support/control';
import { holdNextAnswer } from '../support/held-answer';
import { stepInHistory } from '../support/history';
import { loseNextAnswer } from '../support/lost-answer';
import { expect, test } from '../support/test';

const service = 'satisfactionSurvey/step1';
const keys = ['Person', 'Address', 'Income', 'Review', 'Done'];
const flowId = '#1';

/** A step whose only field is named after it, unless it is given others. */
function step(key: string, fields = [textField(key, key)], more: object = {}) {
  return {
    flowId,
    key,
    allowBack: true,
    outcomes: [{ type: 'NEXT', description: 'Next' }],
    sections: { FLEX_FORM_HEADER: section(`<h1>${key}</h1>`), FLEX_FORM_BODY: section(null, fields) },
    ...more,
  };
}

/** A flexible form of five steps, whose answers the test gives. */
class LongForm extends ServerFormScreen {
  constructor(
    page: Page,
    private readonly control: Control,
  ) {
    super(page);
  }

  async open(): Promise<void> {
    await new MoreScreen(this.page).logInAndOpen();
    const stepsDescription = keys.map((key) => ({ key, action: 'step1' }));
    await this.control.answer('satisfactionSurvey/init', { stepsDescription, step: step('Person') });
    await this.press('Give feedback');
    await this.expectStep('Person');
  }

  /** A field is checked when it is left. */
  async enter(name: string, value: string): Promise<void> {
    await this.field(name).fill(value);
    await this.field(name).blur();
  }

  async goOnTo(next: ReturnType<typeof step>, button = 'Next'): Promise<void> {
    await this.control.answer(service, next);
    await this.press(button);
    await this.expectStep(next.key);
  }

  async expectStep(key: string): Promise<void> {
    await expect(this.page).toHaveURL(new RegExp(`/${key}$`));
    await expect(this.page.getByRole('heading', { level: 1 }).filter({ visible: true })).toHaveText([key]);
    await expect(this.page.locator('.step-is-changing')).toHaveCount(0);
  }

  async lastSent(): Promise<Record<string, unknown>> {
    const { body } = (await this.control.calls(service)).at(-1)!;
    const { data } = body as { data: Record<string, { value: unknown }> };
    const fields = Object.entries(data).filter(([name]) => name !== '$type');
    return Object.fromEntries(fields.map(([name, { value }]) => [name, value]));
  }
}

const backButtons: Record<string, (page: Page) => Promise<unknown>> = {
  wizard: (page) => new ServerFormScreen(page).press('Back'),
  phone: (page) => pressBackButton(page),
  browser: (page) => page.goBack(),
};

for (const [owner, goBack] of Object.entries(backButtons)) {
  test(`the ${owner}’s back button leads through a flexible form in its order, and loses nothing`, async ({
    page,
    control,
  }) => {
    const form = new LongForm(page, control);
    await form.open();
    await form.enter('Person', 'Anna');
    await form.goOnTo(step('Address'));
    await form.enter('Address', 'Basel');
    await form.goOnTo(step('Income'));
    // The field still has the focus.
    await form.field('Income').pressSequentially('100');
    await goBack(page);
    await form.expectStep('Address');
    await form.field('Address').fill('Bern');
    await goBack(page);
    await form.expectStep('Person');
    await form.goOnTo(step('Address'));
    await form.goOnTo(step('Income'));
    expect(await form.lastSent()).toEqual({ Address: 'Bern' });
    await form.goOnTo(step('Review', []));
    expect(await form.lastSent()).toEqual({ Income: '100' });

    // The server has something to be corrected.
    await form.goOnTo(step('Address'));
    await expect(form.field('Address')).toHaveValue('Bern');
    await form.field('Address').fill('Chur');
    await goBack(page);
    await form.expectStep('Person');
    await expect(form.field('Person')).toHaveValue('Anna');
    await form.goOnTo(step('Address'));
    await form.goOnTo(step('Income'));
    expect(await form.lastSent()).toEqual({ Address: 'Chur' });
    await expect(form.field('Income')).toHaveValue('100');
  });
}

test('a step stays while its answer is on its way, and keeps its entries when it is refused', async ({
  page,
  control,
}) => {
  const form = new LongForm(page, control);
  await form.open();
  await form.enter('Person', 'Anna');
  await form.goOnTo(step('Address'));
  await form.enter('Address', 'Basel');
  const answer = await holdNextAnswer(page, new RegExp(service));
  await control.refuse(service, { text: 'Basel is closed.', field: 'Address' });
  await form.press('Next');
  await answer.isHeld;
  await pressBackButton(page);
  await stepInHistory(page, -1);
  await form.expectStep('Address');
  await answer.release();
  await expect(page.getByText('Basel is closed.').first()).toBeVisible();

  await page.goBack();
  await form.expectStep('Person');
  // Only the server knows which step follows what is entered now.
  await stepInHistory(page, 1);
  await form.expectStep('Person');
  await form.goOnTo(step('Address'));
  await expect(page.getByText('Basel is closed.')).toHaveCount(0);
  await form.goOnTo(step('Income'));
  expect(await form.lastSent()).toEqual({ Address: 'Basel' });
});

test('what the server has fixed since is neither shown nor sent as it was entered', async ({ page, control }) => {
  const form = new LongForm(page, control);
  const fields = (changes: Record<string, object> = {}) =>
    ['Rate', 'Canton', 'Office', 'Note'].map((name) => textField(name, name, changes[name]));
  await form.open();
  await form.enter('Person', 'Anna');
  await form.goOnTo(step('Address', fields()));
  for (const { name } of fields()) {
    await form.enter(name, 'typed');
  }
  await form.press('Back');
  await form.expectStep('Person');
  const fixed = {
    Rate: { readonly: true, value: '35' },
    Canton: { visible: false, value: 'ZH' },
    Office: { input: false, value: 'Zurich' },
  };
  await form.goOnTo(step('Address', fields(fixed)));
  await expect.soft(form.field('Rate')).toHaveValue('35');
  await expect.soft(page.locator('tlm-inline')).toContainText('Zurich');
  await form.goOnTo(step('Income'));
  expect(await form.lastSent()).toEqual({ Rate: '35', Canton: 'ZH', Note: 'typed' });
});

test('an entry comes back under its own question only, and what nobody touched follows the server', async ({
  page,
  control,
}) => {
  const form = new LongForm(page, control);
  const optional = { mandatory: false };
  const questions = (country: string, phone: string, plans: string[], city: string) => [
    choiceField('Citizen', `Are you a citizen of ${country}?`, { Y: 'Yes', N: 'No' }, optional),
    choiceField('Here', '', { Y: `In ${country}`, N: 'Elsewhere' }, optional),
    textField('Phone', 'Phone', { $type: 'FieldOfPhone', value: phone, ...optional }),
    choiceField('Plans', 'Plans', { A: 'First', B: 'Second' }, { multiSelectType: 'MULTIPLE', values: plans }),
    textField('City', 'City', { value: city, maxLength: 5 }),
    numberField('Children', 'Children', { value: 2 }),
  ];
  const ask = (content: string, ...values: Parameters<typeof questions>) =>
    step('Address', questions(...values), {
      sections: {
        FLEX_FORM_HEADER: section('<h1>Address</h1>'),
        FLEX_FORM_BODY: section(content, questions(...values)),
      },
    });
  const first = ask('In Spain? ##Here##', 'Spain', '+41442681234', ['B', 'A'], 'Winterthur');
  const later = ask('In Peru? ##Here##', 'Peru', '+41442685678', ['A'], 'Basel');
  await form.open();
  await form.enter('Person', 'Anna');
  await form.goOnTo(first);
  await page.getByRole('radio', { name: 'Yes' }).click();
  await page.getByRole('radio', { name: 'In Spain' }).click();
  await form.enter('Children', '0');

  await form.press('Back');
  await form.goOnTo(later);
  await form.goOnTo(step('Income'));
  const ownValues = { Plans: ['A'], City: 'Basel', Phone: '+41442685678' };
  expect(await form.lastSent()).toEqual({ Citizen: null, Here: null, Children: 0, ...ownValues });

  await form.press('Back');
  await form.press('Back');
  await form.goOnTo(first);
  await form.goOnTo(step('Income'));
  expect(await form.lastSent()).toMatchObject({ Citizen: 'Y', Here: 'Y', Children: 0, Phone: '+41442681234' });
});

test('shared fields to read show on every step, and a choice that is spread over a text shows what was chosen', async ({
  page,
  control,
}) => {
  const form = new LongForm(page, control);
  const shared = { FLEX_FORM_FIELDS: section(null, [shownField('Plan', 'Plan', 'RSU 2024')]) };
  const way = choiceField('Way', 'Way', { A: 'Sell', B: 'Keep' }, { readonly: true, value: 'B' });
  await form.open();
  await form.enter('Person', 'Anna');
  await form.goOnTo(
    step('Address', [], {
      sections: { FLEX_FORM_HEADER: section('<h1>Address</h1>'), FLEX_FORM_BODY: null, ...shared },
    }),
  );
  await expect(page.getByText('RSU 2024')).toBeVisible();
  const text = section('Now ##Way:A## or later ##Way:B##', [way]);
  await form.goOnTo(
    step('Income', [], { sections: { FLEX_FORM_HEADER: section('<h1>Income</h1>'), FLEX_FORM_BODY: text, ...shared } }),
  );
  await expect(page.getByText('RSU 2024').filter({ visible: true })).toHaveCount(1);
  await expect(page.getByRole('radio', { name: 'Sell' })).not.toBeChecked();
  await expect(page.getByRole('radio', { name: 'Keep' })).toBeChecked();
});

test('a step that completes the form is sent again only by choice, wherever it stands', async ({ page, control }) => {
  const form = new LongForm(page, control);
  await form.open();
  await form.enter('Person', 'Anna');
  await form.goOnTo(step('Address', [], { terminalStatus: 'COMPLETE' }));
  await loseNextAnswer(page, new RegExp(service));
  await form.press('Next');
  await expect(form.alert).toContainText('We did not get an answer in time.');
  await form.answer('OK');
  await form.press('Next');
  await form.answer('Cancel');
  expect(await control.calls(service)).toHaveLength(2);
});

test('what the server has corrected on a step is not replaced by the earlier entry', async ({ page, control }) => {
  const form = new LongForm(page, control);
  const corrected = step('Address', [textField('Address', 'Address', { value: '4051 Basel' })]);
  await form.open();
  await form.enter('Person', 'Anna');
  await form.goOnTo(step('Address'));
  await form.enter('Address', 'basel');
  await form.goOnTo(corrected);
  await expect(form.field('Address')).toHaveValue('4051 Basel');
  await form.press('Back');
  await form.expectStep('Person');
  await form.goOnTo(corrected);
  await expect(form.field('Address')).toHaveValue('4051 Basel');
});

test('the browser’s buttons follow the steps as they came, and forward passes over none', async ({ page, control }) => {
  const form = new LongForm(page, control);
  await form.open();
  await form.enter('Person', 'Anna');
  await form.goOnTo(step('Income', []));
  await form.goOnTo(step('Address'));
  await form.press('Back');
  await form.expectStep('Income');
  await stepInHistory(page, 1);
  await form.expectStep('Income');

  await form.goOnTo(step('Address'));
  await page.goBack();
  await form.expectStep('Income');
  await form.goOnTo(step('Address', [], { allowBack: false }));
  expect((await control.calls(service)).at(-1)?.body).toMatchObject({ key: 'Income' });
  await stepInHistory(page, -1);
  await form.expectStep('Address');
});

test('a step that is giving way to the one before sends nothing', async ({ page, control }) => {
  const form = new LongForm(page, control);
  await form.open();
  await form.enter('Person', 'Anna');
  await form.goOnTo(step('Address', []));
  await page
    .getByRole('button', { name: 'Next' })
    .last()
    .evaluate((button: HTMLElement) => {
      addEventListener('popstate', () => setTimeout(() => button.click()), { once: true });
      // A page takes no press in its first moments.
      setTimeout(() => history.back(), 300);
    });
  await form.expectStep('Person');
  await form.goOnTo(step('Address', []));
  expect((await control.calls(service)).map(({ body }) => body)).toMatchObject([{ key: 'Person' }, { key: 'Person' }]);
});
