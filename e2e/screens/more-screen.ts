import { expect, type Locator } from '@playwright/test';
import { AppScreen } from './app-screen';
import { LoginScreen } from './login-screen';

/** The main tabs and what lies under More. */
export class MoreScreen extends AppScreen {
  async logInAndOpen(userId = '10000001'): Promise<void> {
    const login = new LoginScreen(this.page);
    await login.open();
    await login.logIn(userId);
    await login.expectToBeIn();
    await this.open();
  }

  /** After a restart the phone knows whose it is. */
  async logInAgain(): Promise<void> {
    const login = new LoginScreen(this.page);
    await login.open();
    await login.enterPassword();
    await login.expectToBeIn();
  }

  async open(): Promise<void> {
    await this.tab('More').click();
    await expect(this.page).toHaveURL(/\/main\/tabs\/more$/);
  }

  tab(name: string): Locator {
    return this.page.locator('ion-tab-button', { hasText: name });
  }

  row(name: string): Locator {
    return this.page.locator('tlm-more .row-item', { hasText: name });
  }

  async closeSheet(): Promise<void> {
    await this.sheet.getByRole('button', { name: 'Close' }).first().click();
    await expect(this.sheet).toHaveCount(0);
  }
}
