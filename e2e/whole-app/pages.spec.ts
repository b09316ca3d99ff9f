import { AxeBuilder } from '@axe-core/playwright';
import { OverviewScreen } from '../screens/overview-screen';
import { expectNoBarriers } from '../support/barriers';
import { expectToBeReadable } from '../support/reading';
import { expect, test } from '../support/test';

const plan = 'overview/plan-module/0/101';
const pages = [
  ['overview', 'tlm-overview'],
  ['overview/notifications', 'tlm-notification-list'],
  ['overview/share-price-details', 'tlm-share-price-details'],
  [plan, 'tlm-plan-module'],
  ['transactions', 'tlm-transactions'],
  ['transactions/transaction-history', 'tlm-transaction-history'],
  ['tasks', 'tlm-tasks'],
  ['more', 'tlm-more'],
  ['more/agreements', 'tlm-library-agreements'],
  ['more/documents', 'tlm-documents'],
  ['more/tasks', 'tlm-task-library'],
  ['more/user-details', 'tlm-user-details'],
  ['more/contact-details', 'tlm-contact-details'],
  ['more/bank-accounts', 'tlm-bank-accounts'],
  ['more/security', 'tlm-security'],
  ['more/preferences', 'tlm-preferences'],
] as const;

for (const { language, userId, textSize } of [
  { language: 'English', userId: '10000001', textSize: '100%' },
  { language: 'German', userId: '10000002', textSize: '100%' },
  { language: 'German in large letters', userId: '10000002', textSize: '150%' },
]) {
  test(`every page can be read and operated on a narrow phone, ${language}`, async ({ page, takePicture }) => {
    test.slow();
    await page.setViewportSize({ width: 360, height: 740 });
    await new OverviewScreen(page).logIn(userId, { textSize });
    for (const [address, component] of pages) {
      await test.step(address, async () => {
        await page.evaluate((url) => {
          history.pushState({}, '', url);
          dispatchEvent(new PopStateEvent('popstate'));
        }, `/main/tabs/${address}`);
        const shown = page.locator(`${component}:not(.ion-page-hidden)`);
        await expect(shown).toBeVisible();
        await expect(shown.locator('tlm-loading, ion-skeleton-text').filter({ visible: true })).toHaveCount(0);
        await expect.soft(shown.locator('[title*=".title."], [title*=".label."]'), address).toHaveCount(0);
        await takePicture(`page-${userId}-${textSize.slice(0, 3)}-${address.replaceAll('/', '-')}`);
        await expect.soft(expectToBeReadable(page), address).resolves.toBeUndefined();
        await expect
          .soft(expectNoBarriers(new AxeBuilder({ page }).include(component)), address)
          .resolves.toBeUndefined();
      });
    }
  });
}
