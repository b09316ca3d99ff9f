import { ElectionScreen } from '../screens/election-screen';
import { StepUpScreen } from '../screens/step-up-screen';
import { expectNoBarriers } from '../support/barriers';
import { expect, test } from '../support/test';

const SHARES = 'What your choice applies to';

test('an election leads from its task to the confirmation, and the task is done', async ({
  page,
  control,
  takePicture,
}) => {
  test.slow();
  const election = new ElectionScreen(page);
  const examine = async (name: string, part = 'tlm-tav-election') => {
    await takePicture(name);
    await expectNoBarriers(page, { include: [part] });
  };
  await election.openFromTask('RSU 2022');
  await expect(election.title).toHaveText('Choose how your taxes are paid');
  await expect(election.progress).toHaveCount(0);
  await examine('election-start');
  await election.goOnTo('What you need to know', 'Start');
  await expect(election.shown('tlm-dynamic-form')).toContainText('count as income');
  await examine('election-introduction');

  await election.goOnTo(SHARES);
  await expect(election.progress.last()).toHaveAttribute('aria-valuenow', String(4 / 7));
  await expect(election.shown('tlm-election-instrument-widget').last()).toContainText('link to matching shares');
  await examine('election-shares');
  await election.press('Back');
  // Nothing had been chosen, so there is no review to go back to.
  await expect(election.title).toHaveText('What you need to know');
  await election.goOnTo(SHARES);

  await election.goOnTo('How would you like to pay the taxes?');
  await expect(page.getByRole('radio', { name: 'Sell as many shares' })).toBeChecked();
  await examine('election-methods');
  await election.press('Compare the methods');
  await expect(election.app.sheet).toContainText('You receive what is left after taxes.');
  await election.app.closeSheet();
  await election.goOnTo('Check your choice');
  await examine('election-summary');

  await election.shown('section').first().getByRole('button', { name: 'View allocations' }).click();
  await expect(election.app.sheet).toContainText('CHF 16,872.00');
  await examine('election-allocations', 'ion-modal');
  await election.app.closeSheet();
  await control.answer('tavElections/estimates', undefined);
  await election.press('Estimate taxes');
  await expect(election.app.alert).toContainText('Something went wrong on our side.');
  await election.app.answer('OK');
  await election.press('Estimate taxes');
  const cards = election.app.sheet.locator('tlm-widget-card');
  await expect(cards.first()).toContainText('CHF 4,339.90');
  await expect(cards.last()).toContainText('CHF 888.41');
  await expect(cards.last()).not.toContainText('Total');
  await examine('election-estimate', 'ion-modal');
  await election.app.closeSheet();

  await election.shown('tlm-account-select button').last().click();
  await election.app.sheet.getByText('Nordhafen Bank').click();
  await expect(election.app.sheet).toHaveCount(0);
  await election.press('Submit');
  await election.expectDone();
  await examine('election-done');
  const [submit, ...more] = await control.calls('tavElections/submit');
  expect(more).toEqual([]);
  expect(submit.body).toMatchObject({
    cashAccountId: '7002',
    depotAccountId: '7101',
    checkPaymentOption: null,
    savePreference: null,
  });

  await election.press('Close');
  await expect(page).toHaveURL(/\/main\/tabs\/tasks$/);
  await expect(page.locator('.section-title ~ tlm-task-widget', { hasText: 'Tax on RSU 2022' })).toBeVisible();
  await election.task('RSU 2022').getByRole('button').click();
  await election.goOnTo('What you need to know', 'Start');
  await election.goOnTo('Your current choice');
  await expect(election.shown('tlm-account-select').last()).toContainText('Nordhafen Bank');
});

for (const [answer, savePreference] of [
  ['Yes, remember it', true],
  ['No, just this time', false],
] as const) {
  test(`whether to remember the choice is asked first: ${answer}`, async ({ page, control, takePicture }) => {
    const election = new ElectionScreen(page);
    await election.openFromTask('RSU 2023');
    await election.goOnTo(SHARES, 'Start');
    await election.goToSummary('Sell all shares');
    await election.press('Submit');
    await expect(election.app.alert).toContainText('Remember your choice?');
    await takePicture('election-remember');
    expect(await control.calls('tavElections/submit')).toEqual([]);
    await election.app.answer(answer);
    await election.expectDone();
    await election.press('Close');

    // No later alert and no later election takes up the answer.
    await election.task('RSU 2022').getByRole('button').click();
    await election.goOnTo('What you need to know', 'Start');
    await election.press('Close');
    await election.app.answer('Cancel');
    await election.goOnTo(SHARES);
    await election.goOnTo('How would you like to pay the taxes?');
    const expected = savePreference ? 'Sell all shares' : 'Sell as many shares';
    await expect(page.getByRole('radio', { name: expected })).toBeChecked();
    await election.goOnTo('Check your choice');
    await election.press('Submit');
    await election.expectDone();
    const submits = await control.calls('tavElections/submit');
    expect(submits.map(({ body }) => body)).toMatchObject([{ savePreference }, { savePreference: null }]);
  });
}

test('what the company has chosen is shown first and can be changed', async ({ page, control, takePicture }) => {
  const election = new ElectionScreen(page);
  await election.openFromTask('PSU 2023');
  await election.goOnTo('Your current choice', 'Start');
  await expect(election.shown('tlm-account-select button').first()).toBeDisabled();
  await takePicture('election-review');
  await election.goOnTo(SHARES, 'Change');
  // Nobody can have checked an election that came without its shares and its method.
  await control.answer('tavElections/summary', {});
  await election.goOnTo('How would you like to pay the taxes?');
  await election.press('Next');
  await election.app.answer('OK');
  await expect(election.title).toHaveText('How would you like to pay the taxes?');
  await election.press('Back');
  await expect(election.title).toHaveText(SHARES);
  await election.goToSummary('Pay the taxes with my salary');
  await expect(election.shown('tlm-account-select')).toHaveCount(1);
  await election.press('Submit');
  await election.expectDone();
});

test('a chosen method stays chosen on the way back and forth, but not in a new election', async ({ page, control }) => {
  const election = new ElectionScreen(page);
  const [byDefault, chosen] = ['Sell as many shares', 'Pay the taxes with my salary'].map((name) =>
    page.getByRole('radio', { name }),
  );
  const goToMethods = () => election.goOnTo('How would you like to pay the taxes?');
  const goBackToShares = async () => {
    await election.press('Back');
    await expect(election.title).toHaveText(SHARES);
  };
  await election.openFromTask('RSU 2023');
  await election.goOnTo(SHARES, 'Start');
  await election.goToSummary('Pay the taxes with my salary');
  await election.press('Back');
  await goBackToShares();
  await goToMethods();
  await expect(chosen).toBeChecked();

  // What is no longer offered can't be chosen.
  await goBackToShares();
  const offered = { name: 'Sell all shares', transactionType: 'SELL_ALL', companyDefault: true };
  await control.answer('tavElections/payments', { paymentMethods: [offered] });
  await goToMethods();
  await expect(page.getByRole('radio', { name: 'Sell all shares' })).toBeChecked();

  await election.press('Close');
  await election.app.answer('Leave');
  await election.task('RSU 2023').getByRole('button').click();
  await election.goOnTo(SHARES, 'Start');
  await goToMethods();
  await expect(byDefault).toBeChecked();
});

test('a closed election can only be read', async ({ page, control, takePicture }) => {
  const election = new ElectionScreen(page);
  await election.openFromTask('RSU 2021');
  await expect(election.title).toHaveText('Your choice');
  await expect(election.shown('tlm-account-select').first()).toContainText('Shares sent to');
  await expect(election.shown('ion-footer')).toHaveCount(0);
  await expect(election.progress).toHaveCount(0);
  await takePicture('election-closed');
  expect((await control.calls('tavElections')).map(({ action }) => action)).toEqual(['introduction', 'review']);
  await election.press('Close');
  await expect(page).toHaveURL(/\/main\/tabs\/tasks$/);
  await expect(election.app.alert).toHaveCount(0);
});

test('who has no account adds one or gets a check', async ({ page, control, takePicture }) => {
  const election = new ElectionScreen(page);
  await election.openFromTask('RSU 2022', '10000066');
  await election.goOnTo(SHARES, 'Start');
  await election.goOnTo('How would you like to pay the taxes?');
  await election.press('Next');
  await expect(election.app.alert).toContainText('Please add your accounts');
  await expect(election.app.alert.getByRole('button')).toHaveText(['Add account', 'Cancel']);
  await election.app.answer('Cancel');
  await page.getByText('Sell all shares', { exact: true }).click();
  await election.press('Next');
  await takePicture('election-missing-account');
  const release = await control.hold('tavElections/summary');
  await election.app.answer('Continue with a check');
  // Until the next page is there, nothing can be pressed a second time or changed by keys.
  await expect(page.locator('ion-app')).toHaveClass(/in-transit/);
  const chosen = page.getByRole('radio', { name: 'Sell all shares' });
  await chosen.press('ArrowUp');
  await expect(chosen).toBeChecked();
  await release();
  await expect(election.title).toHaveText('Check your choice');
  await expect(election.button('Submit')).toBeDisabled();

  const way = election.shown('tlm-account-select button');
  await way.click();
  await takePicture('election-ways-to-pay');
  await election.app.sheet.getByText('Add account').click();
  await election.app.answer('Cancel');
  await way.click();
  await election.app.sheet.getByText('Check', { exact: true }).click();
  await expect(election.shown('.address')).toHaveText(/Xaver Dahl.*Rosengasse 12.*Switzerland/);
  await takePicture('election-check');
  await election.press('Submit');
  await election.expectDone();
  expect((await control.calls('tavElections/submit'))[0].body).toMatchObject({ checkPaymentOption: 'CHECK' });
});

test('adding an account leaves the election for the accounts', async ({ page, control }) => {
  const election = new ElectionScreen(page);
  await election.openFromLink('6601', '10000066');
  await election.goOnTo(SHARES, 'Start');
  await election.goOnTo('How would you like to pay the taxes?');
  await election.press('Next');
  await election.app.answer('Add account');
  await expect(page).toHaveURL(/\/more\/bank-accounts$/);
  expect(await control.calls('wizard/cancel')).toHaveLength(1);
  await page.goBack();
  await expect(page).toHaveURL(/\/main\/tabs\/more$/);
});

test('a refused election stays where it is and says why; an accepted one counts whatever fails after it', async ({
  page,
  control,
  takePicture,
}) => {
  test.slow();
  const election = new ElectionScreen(page);
  const stepUp = new StepUpScreen(page, control);
  await election.openFromTask('RSU 2023');
  await election.goOnTo(SHARES, 'Start');
  await election.goToSummary();
  const banner = (text: string) => election.shown('.page-level-message-banner').filter({ hasText: text });
  const submit = async () => {
    await election.press('Submit');
    await election.app.answer('No, just this time');
  };

  await control.refuse('tavElections/submit', { text: 'This account is blocked.', field: 'cashAccountId' });
  await submit();
  await expect(election.shown('tlm-inline-field-error').last()).toContainText('This account is blocked.');
  await expect(election.shown('.field-level-message-banner')).toContainText('Send cash to');
  await takePicture('election-refused');

  await control.refuse('tavElections/submit');
  await election.press('Submit');
  await election.app.alert.getByRole('button', { name: 'No, just this time' }).click();
  await expect(election.app.alert).toContainText('Something went wrong on our side.');
  await election.app.answer('OK');

  const refusal = { type: 'ERROR', text: 'The window has just closed.', field: null, fieldPath: null };
  await control.answer('tavElections/submit', { messages: { entries: [refusal] } });
  await submit();
  await expect(banner('The window has just closed.')).toBeVisible();
  expect(await control.calls('tavElections/confirmation')).toEqual([]);

  await control.challenge('tavElections/submit');
  await submit();
  await stepUp.card.getByRole('button', { name: 'Close' }).click();
  await expect(stepUp.card).toHaveCount(0);
  await expect(banner('not authorised')).toBeVisible();
  await expect(election.title).toHaveText('Check your choice');

  await control.challenge('tavElections/submit');
  await control.fail('tavElections/confirmation');
  await control.fail('planSummary/get');
  await submit();
  await stepUp.enterCode();
  await election.expectDone();
  await expect(election.shown('.header-piece').last()).toContainText(/until \d/);
  await expect(election.app.alert).toHaveCount(0);
  expect(await control.calls('twoFaSigning/sign')).toHaveLength(1);
  expect(await control.calls('tavElections/confirmation')).toHaveLength(1);
});

const roads: [id: string, ...steps: [button: string, title: string][]][] = [
  ['6501', ['Start', 'What you need to know'], ['Next', SHARES]],
  ['6502', ['Start', SHARES]],
  ['6503', ['Start', 'Your current choice'], ['Change', SHARES]],
];
for (const [id, ...steps] of roads) {
  test(`a link leads to election ${id} and back`, async ({ page }) => {
    const election = new ElectionScreen(page);
    await election.openFromLink(id);
    for (const [button, title] of steps) {
      await election.goOnTo(title, button);
    }
    await election.goToSummary();
    await election.press('Submit');
    if (id === '6502') {
      await election.app.answer('No, just this time');
    }
    await election.expectDone();
    await election.press('Close');
    await expect(page).toHaveURL(/\/main\/tabs\/more$/);
  });
}

test('a link leads to a closed election and back, but to none that says nothing', async ({ page, control }) => {
  const election = new ElectionScreen(page);
  await election.openFromLink('6504');
  await expect(election.title).toHaveText('Your choice');
  await election.press('Close');
  await expect(page).toHaveURL(/\/main\/tabs\/more$/);
  await control.answer('tavElections/review', { electionStatus: 'DONE', instruments: null });
  await page.locator('tlm-legal-section').getByText('your taxes').click();
  await expect(election.app.alert).toContainText('Something went wrong');
  await expect(page).toHaveURL(/\/main\/tabs\/more$/);
});
