import { expect, type Page } from '@playwright/test';
import { LoginScreen } from './login-screen';

export const press = (page: Page, name: string): Promise<void> =>
  page.getByRole('button', { name, exact: true }).click();

/** The gallery's page of server calls, signed in, which a page opened by its address would not be. */
export async function openCalls(page: Page, userId = '10000001'): Promise<LoginScreen> {
  const login = new LoginScreen(page);
  await login.open();
  await login.logIn(userId);
  await login.expectToBeIn();
  await page.evaluate(() => {
    history.pushState({}, '', '/gallery/calls');
    dispatchEvent(new PopStateEvent('popstate', { state: {} }));
  });
  await expect(page.locator('tlm-calls-section')).toBeVisible();
  return login;
}
