import { devices } from '@playwright/test';
import { LoginScreen } from '../screens/login-screen';
import { expectWholeFigures } from '../support/figures';
import { SimulatedPhone } from '../support/phone/simulated-phone';
import { expect, test } from '../support/test';

for (const [platform, device] of [
  ['android', 'Pixel 7'],
  ['ios', 'iPhone SE'],
] as const) {
  test.describe(platform, () => {
    test.use({ userAgent: devices[device].userAgent, viewport: { width: 390, height: 844 } });

    test('every page has the size of letters that the phone has, and makes room for it', async ({
      page,
      baseURL,
      control,
    }) => {
      const phone = await SimulatedPhone.start(page, platform, baseURL!);
      phone.letterSize = 1.3;
      const letters = page.locator('html');
      const login = new LoginScreen(page);
      await login.open();
      await expect(letters).toHaveCSS('font-size', '20.8px');
      // What the web view enlarged on top of that would be cut.
      expect(phone.webViewZoom).toBe(platform === 'android' ? 1 : undefined);

      await login.logIn('10000001');
      await login.press('Turn on');
      await login.expectToBeIn();
      await expect(page.locator('tlm-overview .large-total')).toContainText('CHF 54,793.39');
      await expectWholeFigures(page);

      for (const [chosen, size] of [
        [0.85, '13.6px'],
        [3.12, '32px'],
      ] as const) {
        phone.letterSize = chosen;
        await phone.returnToApp();
        await expect(letters).toHaveCSS('font-size', size);
        await expectWholeFigures(page);
      }
      expect([...(await control.calls('logger')), ...(await control.calls('static-cdn'))]).toEqual([]);
    });

    test('the first page waits for no answer about letters', async ({ page, baseURL }) => {
      const phone = await SimulatedPhone.start(page, platform, baseURL!);
      phone.letterSize = new Promise(() => undefined);
      const login = new LoginScreen(page);
      await login.open();
      await login.enterUserId('10000001');
      await expect(login.password).toBeVisible();
    });
  });
}
