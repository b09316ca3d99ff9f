import { LoginScreen } from '../screens/login-screen';
import { letTimePass } from '../support/page-time';
import { expect, test } from '../support/test';

test.use({ hasSeenTutorials: false });

test('a tutorial greets a new device once, whoever logs in', async ({ page }) => {
  const login = new LoginScreen(page);
  const tutorial = page.locator('tlm-tutorial');
  await login.open();
  await login.logIn('10000001');
  await login.expectToBeIn();
  await expect(tutorial.getByRole('heading')).toHaveText('All important news in one place');
  await expect(tutorial.getByRole('img', { name: 'Picture' })).toBeVisible();
  await tutorial.getByRole('button', { name: 'Close' }).last().click();
  await expect(tutorial).toHaveCount(0);

  await login.open();
  await login.enterPassword();
  await login.expectToBeIn();
  await letTimePass(page, 1500);
  await expect(tutorial).toHaveCount(0);
});

test('a long title stays within the sheet', async ({ page, takePicture }) => {
  const login = new LoginScreen(page);
  await page.setViewportSize({ width: 360, height: 740 });
  await page.route(/\/globalization\/translations\?/, async (route) => {
    const response = await route.fetch();
    const texts = await response.json();
    texts.entries['tlp.discover.title.SystemNotifications'] = 'Mitarbeiterbeteiligungsprogrammbenachrichtigungen';
    await route.fulfill({ response, json: texts });
  });
  await login.open();
  await login.logIn('10000001');
  const title = page.locator('tlm-tutorial').getByRole('heading');
  await expect(title).toContainText('Mitarbeiterbeteiligung');
  const edges = await title.evaluate((heading) => {
    const text = document.createRange();
    text.selectNodeContents(heading);
    const { left, right } = text.getBoundingClientRect();
    return { left, right };
  });
  expect(edges.left).toBeGreaterThanOrEqual(0);
  expect(edges.right).toBeLessThanOrEqual(360);
  await takePicture('tutorial-long-title');
});
