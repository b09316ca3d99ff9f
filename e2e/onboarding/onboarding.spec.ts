import type { ReceivedCall } from '../../participant-server/visitors';
import { OnboardingScreen } from '../screens/onboarding-screen';
import { expect, test } from '../support/test';

const pending = (type: string, mandatory = true) => ({ type, status: 'PENDING' as const, mandatory });
const bodies = (calls: ReceivedCall[]) => calls.map(({ body }) => body);

test('a first visit in one go sends everything once, however quickly it is tapped', async ({ page, control }) => {
  test.slow();
  const visit = new OnboardingScreen(page);
  await visit.logIn();
  await expect(visit.heading).toHaveText('Welcome to TalvorPlus');
  await expect(visit.current.getByRole('listitem')).toHaveCount(3);
  await visit.doublePress('Get started');

  await visit.expectStep('currency');
  await visit.press('More currencies');
  await page.locator('ion-modal').getByText('(GBP)').click();
  await expect(visit.current.getByRole('radio', { name: /GBP/ })).toBeChecked();
  await visit.doublePress('Save and continue');
  await visit.expectStep('format');
  await visit.current.getByText('Switzerland (DE)').click();
  const releaseFormat = await control.hold('preferences/save');
  await visit.doublePress('Save and continue');
  await expect(visit.current.locator('tlm-button.loading')).toBeVisible();
  await releaseFormat();
  await visit.expectStep('contact-data/CONTACT_PRIVATE');
  expect(bodies(await control.calls('preferences/save'))).toMatchObject([
    { userPreferences: [{ type: 'REPORTING_CURRENCY', value: 'GBP' }] },
    { userPreferences: [{ type: 'FORMATTING', value: 'de-CH' }] },
  ]);

  await visit.press('Save and continue');
  await expect(visit.current.getByText('Correct the following fields')).toBeVisible();
  await visit.fillContacts();
  await visit.doublePress('Save and continue');
  await visit.expectStep('contact-data/ADDRESS_PRIVATE');
  await visit.fillAddress();
  await visit.doublePress('Save and continue');
  await visit.expectStep('dob-capture');
  const saved = bodies(await control.calls('personalData/save')) as { contacts: object[]; addresses: object[] }[];
  expect(saved.map(({ contacts, addresses }) => [contacts.length, addresses.length])).toEqual([
    [2, 0],
    [0, 1],
  ]);
  await visit.pickDateOfBirth();
  await visit.doublePress('Save and continue');

  await visit.expectStep('security-app-intro');
  expect(await control.calls('userData/save')).toHaveLength(1);
  await visit.doublePress('Continue');
  await visit.expectStep('security-app-activation');
  await visit.press('Activate');
  await visit.login.answer('OK');
  await visit.press('Skip');
  await visit.expectStep('security-phone-intro');
  await visit.doublePress('Continue');
  await visit.expectStep('security-phone');
  await visit.enterPhone();
  await visit.expectStep('security-code');
  await expect(visit.heading).toHaveText(/Enter the code we sent .*\(\+41\) 79 123 45 67/);
  await visit.enterCode();
  await visit.expectStep('security-final');
  await visit.doublePress('Continue');

  await visit.expectStep('agreements-intro');
  await visit.doublePress('Continue');
  await visit.expectStep('agreements');
  await expect(visit.heading).toHaveText('Agreement 1 of 2');
  await visit.accept('Rules of the Share Purchase Plan');
  await expect(visit.heading).toHaveText('One last agreement');
  await visit.accept('Dealing in the plan’s shares');

  await expect(page).toHaveURL(/flex-forms\/usTaxForms/);
  await visit.current.getByText('Only in Switzerland').click();
  await visit.press('Submit');
  await visit.press('Continue');
  await expect(page).toHaveURL('/final/all-set');
  await expect(visit.heading).toHaveText('You are all set');
  await visit.login.expectToBeIn();

  await visit.login.open();
  await visit.login.enterPassword();
  await visit.login.expectToBeIn();
});

test('a visit broken off after any step goes on there at the next login', async ({ page, control }) => {
  test.slow();
  await control.change('10000003', {
    prerequisites: ['PREFERENCES', 'PERSONAL_DATA', 'DATE_OF_BIRTH', 'SECURITY', 'AGREEMENTS'].map((type) =>
      pending(type, type !== 'SECURITY'),
    ),
    twoFa: { activeChannels: [], pendingSetupChannels: { SMS: 'RECOMMENDED' } },
  });
  const visit = new OnboardingScreen(page);
  await visit.logIn();
  const breakOff = async (nextStep: string, stepThen = nextStep) => {
    await visit.expectStep(nextStep);
    await visit.logInAgain();
    await visit.press('Get started');
    await visit.expectStep(stepThen);
  };
  await visit.press('Get started');
  await visit.expectStep('currency');
  await visit.current.getByText('(USD)').click();
  await visit.press('Save and continue');
  await breakOff('format', 'currency');
  await expect(visit.current.getByRole('radio', { name: /USD/ })).toBeChecked();
  await visit.press('Save and continue');
  await visit.expectStep('format');
  await visit.press('Save and continue');
  await breakOff('contact-data/CONTACT_PRIVATE');
  await visit.fillContacts();
  await visit.press('Save and continue');
  await breakOff('contact-data/ADDRESS_PRIVATE', 'contact-data/CONTACT_PRIVATE');
  await visit.press('Save and continue');
  await visit.expectStep('contact-data/ADDRESS_PRIVATE');
  expect((await control.participant('10000003')).preferences).toContainEqual(
    expect.objectContaining({ type: 'REPORTING_CURRENCY', value: 'USD' }),
  );
  await visit.fillAddress();
  await visit.press('Save and continue');
  await breakOff('dob-capture');
  await visit.pickDateOfBirth();
  await visit.press('Save and continue');
  await breakOff('security-phone-intro');
  await visit.press('Continue');
  await visit.expectStep('security-phone');
  await visit.enterPhone();
  await breakOff('security-code', 'security-phone-intro');
  await visit.press('Continue');
  await visit.expectStep('security-phone');
  await visit.enterPhone();
  await visit.expectStep('security-code');
  await visit.enterCode();
  await visit.expectStep('security-final');
  await visit.press('Continue');
  await breakOff('agreements-intro');
  await visit.press('Continue');
  await visit.expectStep('agreements');
  await visit.accept('Rules of the Share Purchase Plan');
  await expect(visit.heading).toHaveText('One last agreement');
  await breakOffBeforeLastAgreement();
  await visit.login.expectToBeIn();

  async function breakOffBeforeLastAgreement(): Promise<void> {
    await visit.logInAgain();
    await visit.press('Get started');
    await visit.expectStep('agreements-intro');
    await visit.press('Continue');
    await visit.accept('Dealing in the plan’s shares');
  }
});

test('a visit with one step left shows only that, and nothing of it is lost when the server fails', async ({
  page,
  control,
}) => {
  const visit = new OnboardingScreen(page);
  await visit.logIn('10000055');
  await visit.press('Get started');
  await visit.expectStep('dob-capture');
  await visit.press('Save and continue');
  await expect(visit.current.getByText('Please fill in the required information.')).toBeVisible();
  expect(await control.calls('userData/save')).toEqual([]);
  await visit.pickDateOfBirth();
  await control.fail('userData/save');
  await visit.press('Save and continue');
  await visit.login.answer('OK');
  await visit.expectStep('dob-capture');
  await visit.press('Save and continue');
  await visit.login.expectToBeIn();
});

test('a currency that is saved for the first time leads on even when it can’t be read again', async ({
  page,
  control,
}) => {
  await control.change('10000003', {
    preferences: [
      { type: 'LANGUAGE', value: 'en' },
      { type: 'FORMATTING', value: 'en-GB' },
    ],
  });
  const visit = new OnboardingScreen(page);
  await visit.logIn();
  await visit.press('Get started');
  await visit.expectStep('currency');
  await control.fail('preferences/list');
  await visit.press('Save and continue');
  await visit.expectStep('format');
  await visit.press('Save and continue');
  await visit.expectStep('contact-data/CONTACT_PRIVATE');
});

test('an address that nobody demands may stay empty, also after a try', async ({ page, control }) => {
  const userId = '10000003';
  const none = { preferred: false, readonly: false, required: false, street: ['', '', ''], postalCode: '', region: '' };
  const address = { ...none, id: 'a1', addressType: 'PRIVATE', city: '', country: null };
  await control.change(userId, {
    prerequisites: [pending('PERSONAL_DATA'), pending('DATE_OF_BIRTH')],
    contactData: { contacts: [], addresses: [address] },
  });
  const visit = new OnboardingScreen(page);
  await visit.logIn(userId);
  await visit.press('Get started');
  await visit.expectStep('contact-data/ADDRESS_PRIVATE');
  const city = visit.current.getByRole('textbox', { name: 'City' });
  await expect(visit.current.getByRole('combobox', { name: 'Country' })).toContainText('Switzerland');
  await city.fill('Bern');
  await visit.press('Save and continue');
  await expect(visit.current.getByText('Correct the following fields')).toBeVisible();
  await city.fill('');
  await visit.press('Save and continue');
  await visit.expectStep('dob-capture');
  expect((await control.participant(userId)).contactData?.addresses).toEqual([address]);
});
