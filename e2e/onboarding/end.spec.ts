import type { Participant } from '../../participant-server/participants/participants';
import { OnboardingScreen } from '../screens/onboarding-screen';
import { stepInHistory } from '../support/history';
import { loseNextAnswer } from '../support/lost-answer';
import { expect, test } from '../support/test';

const missing = (...types: string[]): Pick<Participant, 'prerequisites'> => ({
  prerequisites: types.map((type) => ({ type, status: 'PENDING', mandatory: true })),
});

test('no visit ends before every tax form that is mandatory, nor begins again on the way back', async ({
  page,
  control,
}) => {
  await control.change('10000003', missing('DATE_OF_BIRTH', 'US_TAX_FORM', 'CRS_FATCA_TAX_FORM'));
  const visit = new OnboardingScreen(page);
  await visit.logIn();
  await visit.press('Get started');
  await visit.expectStep('dob-capture');
  await visit.pickDateOfBirth();
  await visit.press('Save and continue');
  await expect(page).toHaveURL(/flex-forms\/crsFatcaTaxForm\/./);
  await stepInHistory(page, -1);
  await visit.current.getByText('I do not know yet').click();
  await visit.press('Submit');
  await expect(visit.heading).toHaveText('Your form is not complete');
  await visit.current.getByRole('button').last().click();
  await expect(page).toHaveURL(/\/auth\//);

  await visit.logInAgain();
  await visit.press('Get started');
  for (const form of ['crsFatcaTaxForm', 'usTaxForms']) {
    await expect(page).toHaveURL(new RegExp(`flex-forms/${form}/.`));
    if (form === 'usTaxForms') {
      await stepInHistory(page, -1);
    }
    await visit.current.getByText('Only in Switzerland').click();
    await visit.press('Submit');
    await visit.press('Continue');
  }
  await expect(page).toHaveURL('/final/all-set');
  await visit.login.expectToBeIn();
});

test('where the app offers no US tax form the visit ends at the login', async ({ page, control, takePicture }) => {
  await page.route('**/*.js', async (route) => {
    const script = await route.fetch();
    await route.fulfill({
      response: script,
      body: (await script.text()).replace(/(usTaxForms: ?)(?:true|!0)/, '$1false'),
    });
  });
  await control.change('10000003', missing('US_TAX_FORM'));
  const visit = new OnboardingScreen(page);
  await visit.logIn();
  await visit.press('Get started');
  await expect(page).toHaveURL('/final/tax-forms-terminal');
  await expect(visit.heading).toHaveText('Your US tax form is missing');
  await takePicture('tax-forms-terminal');
  await page.goBack();
  await expect(page).toHaveURL('/final/tax-forms-terminal');
  await visit.press('Return to login');
  await expect(page).toHaveURL(/\/auth\//);
});

/** The alert that a gateway's page in place of an answer leads to, where it ended the session before. */
async function closeWarning({ login }: OnboardingScreen): Promise<void> {
  await expect(login.alert).toContainText('We did not get an answer in time.');
  await login.answer('OK');
}

test('a page in place of an answer neither ends a visit nor hides what may have been saved', async ({ page }) => {
  const visit = new OnboardingScreen(page);
  await visit.logIn('10000055');
  await visit.press('Get started');
  await visit.expectStep('dob-capture');
  await visit.pickDateOfBirth();
  // First of the change itself, then of what follows it.
  for (const call of [/userData\/save/, /boot\/prerequisites/]) {
    await loseNextAnswer(page, call, 'page');
    await visit.press('Save and continue');
    await closeWarning(visit);
    await visit.expectStep('dob-capture');
  }
  await visit.press('Save and continue');
  await visit.login.expectToBeIn();
});

test('a page in place of what follows the last agreement leaves it accepted, and the way goes on', async ({
  page,
  control,
}) => {
  const visit = new OnboardingScreen(page);
  await visit.logIn('10000056');
  await visit.press('Get started');
  await visit.press('Continue');
  await visit.expectStep('agreements');
  await visit.accept('Rules of the Share Purchase Plan');
  await expect(visit.heading).toHaveText('One last agreement');
  await loseNextAnswer(page, /boot\/prerequisites/, 'page');
  await visit.accept('Dealing in the plan’s shares');
  await closeWarning(visit);
  await visit.login.expectToBeIn();
  expect(await control.calls('agreements/submit')).toHaveLength(2);
});

test('a session that has ended by the last agreement leads to the login, and the agreement stays accepted', async ({
  page,
  control,
}) => {
  const visit = new OnboardingScreen(page);
  await visit.logIn('10000056');
  await visit.press('Get started');
  await visit.press('Continue');
  await visit.expectStep('agreements');
  await visit.accept('Rules of the Share Purchase Plan');
  await expect(visit.heading).toHaveText('One last agreement');
  await control.block('boot/prerequisites', 'SESSION_EXPIRED', 'Log in again.');
  await visit.accept('Dealing in the plan’s shares');
  await expect(visit.login.alert).toContainText('Your session has timed out');
  await visit.login.answer('OK');
  await visit.login.enterPassword();
  await visit.login.expectToBeIn();
});
