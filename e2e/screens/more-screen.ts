import { expect, type Locator, type Page } from '@playwright/test';
import { LoginScreen } from './login-screen';

/** The main tabs and what lies under More. */
export class MoreScreen {
  readonly sheet: Locator;
  readonly alert: Locator;

  constructor(readonly page: Page) {
    this.sheet = page.locator('ion-modal');
    this.alert = page.locator('ion-alert');
  }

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

  async answer(button: string): Promise<void> {
    await this.alert.getByRole('button', { name: button }).click();
    await expect(this.alert).toHaveCount(0);
  }
}
