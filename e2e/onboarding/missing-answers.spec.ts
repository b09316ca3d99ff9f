import { OnboardingScreen } from '../screens/onboarding-screen';
import { expect, test } from '../support/test';

/** What the first visit asks about, and what the first of its pages then offers. */
const calls: [service: string, times: number, step: string, offer: string][] = [
  // On a new device the login has asked for it before.
  ['preferences/list', 2, 'currency', '(USD)'],
  ['personalData/onboarding', 1, 'contact-data/CONTACT_PRIVATE', 'Private email address'],
];

for (const [service, times, step, offer] of calls) {
  test(`a first visit begins once ${service} has brought what it asks about`, async ({
    page,
    control,
    takePicture,
  }) => {
    const visit = new OnboardingScreen(page);
    for (let time = 0; time < times; time++) {
      await control.answer(service, {});
    }
    const alert = visit.alert;
    await page.addLocatorHandler(alert, () => alert.getByRole('button', { name: 'OK' }).click());
    await visit.login.open();
    await visit.login.logIn('10000003');
    const reload = page.getByRole('button', { name: 'Reload' });
    await expect(reload).toBeVisible({ timeout: 15_000 });
    await takePicture(`onboarding-without-${service.replace('/', '-')}`);
    await control.fail(service);
    await reload.click();
    await expect(reload).toBeVisible();
    await reload.click();
    await visit.expectStep('welcome');
    await visit.press('Get started');
    await visit.expectStep('currency');
    if (step !== 'currency') {
      await visit.press('Save and continue');
      await visit.expectStep('format');
      await visit.press('Save and continue');
      await visit.expectStep(step);
    }
    await expect(visit.current.getByText(offer)).toBeVisible();
  });
}
