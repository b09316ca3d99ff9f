import { OnboardingScreen } from '../screens/onboarding-screen';
import { beginOutage, type Loss } from '../support/lost-answer';
import { expect, test } from '../support/test';

/** The steps whose settings are saved before the next one opens. */
const steps: Record<string, { choice: string; next: string; loss: Loss }> = {
  currency: { choice: '(USD)', next: 'format', loss: 'page' },
  format: { choice: 'Switzerland (DE)', next: 'contact-data/CONTACT_PRIVATE', loss: 'gateway' },
};

test('an outage throws nobody out of the first visit: each choice can be saved once it is over', async ({ page }) => {
  const visit = new OnboardingScreen(page);
  await page.clock.install();
  await visit.logIn();
  await visit.press('Get started');
  for (const [step, { choice, next, loss }] of Object.entries(steps)) {
    await visit.expectStep(step);
    await visit.current.getByText(choice).click();
    const end = await beginOutage(page, /preferences\/save/, loss);
    await visit.press('Save and continue');
    await expect(visit.alert).toContainText('We did not get an answer in time.');
    await visit.answer('OK');
    // A session that ended would be over by now.
    await page.clock.runFor(5000);
    await visit.expectStep(step);
    await end();

    // What is fetched after it has nothing to say.
    const endLater = await beginOutage(page, /preferences\/save/, loss, 'answered');
    await visit.press('Save and continue');
    await visit.expectStep(next);
    await page.clock.runFor(5000);
    await visit.expectStep(next);
    await expect(visit.alert).toHaveCount(0);
    await endLater();
  }
});
