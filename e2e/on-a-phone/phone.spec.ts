import { devices } from '@playwright/test';
import { LoginScreen } from '../screens/login-screen';
import { MyDataScreen } from '../screens/my-data-screen';
import { SimulatedPhone } from '../support/phone/simulated-phone';
import { expect, test } from '../support/test';

const userId = '10000050';
const upright = { width: 320, height: 568 };
const onItsSide = { width: 667, height: 375 };

for (const [platform, device] of [
  ['android', 'Pixel 7'],
  ['ios', 'iPhone SE'],
] as const) {
  test.describe(platform, () => {
    test.use({ userAgent: devices[device].userAgent, viewport: upright });

    test('the release works with the plugins of a phone', async ({ page, baseURL, control }) => {
      const phone = await SimulatedPhone.start(page, platform, baseURL!);
      const login = new LoginScreen(page);
      const my = new MyDataScreen(page);
      await login.open();
      await login.logIn(userId);
      await login.press('Turn on');
      await login.expectToBeIn();
      expect(phone.sensor.prompts).toHaveLength(1);

      phone.sensor.touches.push('misread finger', 'right finger');
      await login.openToBeLetIn();

      await my.open();
      await my.row('Documents').click();
      await page.locator('tlm-document-list button').first().click();
      if (platform === 'android') {
        await my.answer('Continue');
      }
      await expect.poll(() => phone.openedFiles).toHaveLength(1);
      const [{ address, type, content, headers }] = phone.openedFiles;
      // No backup takes the app's caches.
      expect(address).toMatch(/^file:\/\/\/(Library\/Caches|cache)\//);
      expect(type).toBe('application/pdf');
      expect(content).toMatch(/^%PDF-/);
      expect(headers['TALVOR-CSRF2-TOKEN-PARTICIPANT2']).toBeTruthy();

      await my.tab('More').click();
      await my.row('Personal details').click();
      await my.userDetails.getByRole('button', { name: 'View all contact details' }).click();
      await my.group('Private').getByRole('button', { name: 'Edit' }).click();
      await my.press('Continue');
      const city = page.getByRole('textbox', { name: 'City' });
      await city.focus();
      await phone.openKeyboard();
      await expect(page.locator('tlm-field-frame').filter({ has: city })).toBeInViewport({ ratio: 1 });
      await phone.closeKeyboard();

      await control.challenge('personalData/save');
      await my.press('Save');
      const code = my.stepUp.getByRole('textbox', { name: 'Security code' });
      await expect(code).toBeFocused();
      await page.setViewportSize(onItsSide);
      await phone.openKeyboard();
      await expect(code).toBeInViewport({ ratio: 1 });
      await phone.closeKeyboard();
      await page.setViewportSize(upright);
      await my.dismissStepUp();
      await control.refuse('personalData/save', { text: 'Bern is closed.', field: 'city' });
      await my.press('Save');
      await expect(page.getByText('Bern is closed.')).toBeVisible();

      const notification = { body: 'Your shares have vested.', data: { webUserId: userId, monitorRuleId: '501' } };
      await phone.receiveNotification(notification);
      await expect(page.locator('ion-toast')).toContainText('Your shares have vested.');
      await phone.tapNotification(notification);
      await expect(page).toHaveURL(/\/main\/tabs\/more\/bank-accounts$/);

      // The policy of the page let the app reach the host of its messages, and no plugin failed on the way.
      expect(await control.calls('calendar-prod')).not.toEqual([]);
      expect([...(await control.calls('logger')), ...(await control.calls('static-cdn'))]).toEqual([]);
    });
  });
}
