import { OnboardingScreen } from '../screens/onboarding-screen';
import { expect, test } from '../support/test';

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
