import { LoginScreen } from '../screens/login-screen';
import { expect, test } from '../support/test';

const secret = 'recognised-10000001';

test('a participant who switched it on logs in by face, and by password once the secret is refused', async ({
  page,
  control,
}) => {
  test.slow();
  await page.addInitScript(() => localStorage.setItem('simulated-biometric-sensor', 'face'));
  const screen = new LoginScreen(page);
  await screen.open();
  await screen.logIn('10000001');
  await screen.press('Turn on');
  await screen.expectToBeIn();

  await screen.open();
  await screen.expectToBeIn();
  expect((await control.calls('mobile')).at(-1)?.body).toMatchObject({ isiwebpasswd: null, fpc: secret });

  await control.change('10000001', { fpc: 'another' });
  await screen.open();
  await expect(screen.alert).toContainText('Biometric login turned off');
  await screen.answer('OK');
  await screen.enterPassword();
  await expect(page.getByRole('heading', { name: 'again' })).toBeVisible();
  await screen.press('Skip');
  await screen.expectToBeIn();
});
