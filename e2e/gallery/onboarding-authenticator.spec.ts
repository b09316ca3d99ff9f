import { OnboardingScreen } from '../screens/onboarding-screen';
import { expect, test } from '../support/test';

test('whoever skips the authenticator app after all is bound neither to it nor to a phone without a number', async ({
  page,
  control,
}) => {
  await page.addInitScript(() => localStorage.setItem('simulated-authenticator-app', 'ignores'));
  await control.change('10000003', {
    prerequisites: [{ type: 'SECURITY', status: 'PENDING', mandatory: false }],
    twoFa: { activeChannels: [], pendingSetupChannels: { ACCESS_APP: 'RECOMMENDED', SMS: 'RECOMMENDED' } },
  });
  const visit = new OnboardingScreen(page);
  const polls = async () => (await control.calls('nevisfido/status')).length;
  await visit.logIn();
  await visit.press('Get started');
  await visit.expectStep('security-app-intro');
  await visit.press('Continue');
  await visit.expectStep('security-app-activation');
  await visit.press('Activate');
  await expect.poll(polls).toBeGreaterThan(0);
  await visit.press('Skip');
  await visit.expectStep('security-phone-intro');
  const polled = await polls();
  // The owner confirms it too late.
  await page.evaluate(() => fetch('/control/authenticator', { method: 'POST', body: '{"isApproved":true}' }));
  await visit.press('Skip');
  await visit.expectStep('security-skip');
  await visit.current.getByText('I understand the risk').click();
  await visit.press('Continue without it');
  await visit.login.expectToBeIn();
  expect(await polls()).toBe(polled);
  expect(await control.calls('twoFaSettings/save')).toEqual([]);
});

test('a first visit binds the phone to the authenticator app', async ({ page, control }) => {
  await page.addInitScript(() => localStorage.setItem('simulated-authenticator-app', 'approves'));
  await control.change('10000003', {
    prerequisites: [{ type: 'SECURITY', status: 'PENDING', mandatory: true }],
    twoFa: { activeChannels: [], pendingSetupChannels: { ACCESS_APP: 'MANDATORY' } },
  });
  const visit = new OnboardingScreen(page);
  await visit.logIn();
  await visit.press('Get started');
  await visit.expectStep('security-app-intro');
  await expect(visit.current.getByRole('button', { name: 'Skip' })).toHaveCount(0);
  await visit.doublePress('Continue');
  await visit.expectStep('security-app-activation');
  await visit.doublePress('Activate');
  await visit.expectStep('security-app-final');
  await visit.doublePress('Continue');
  await visit.login.expectToBeIn();
  expect(await control.calls('twoFaSettings/save')).toHaveLength(1);
});
