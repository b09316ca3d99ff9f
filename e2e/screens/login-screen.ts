import { expect, type Locator, type Page } from '@playwright/test';
import { demoPassword } from '../../participant-server/participants/people';
import { AppScreen } from './app-screen';

/** The pages on which a participant says who they are and gives the password. */
export class LoginScreen extends AppScreen {
  readonly userId: Locator;
  /** The user id above the password, masked for a remembered account. */
  readonly shownUserId: Locator;
  readonly password: Locator;

  constructor(page: Page) {
    super(page);
    // By name: the login speaks the language of the account.
    this.userId = page.locator('tlm-auth-user-id input[name=username]');
    this.shownUserId = page.locator('tlm-auth-password input[name=username]');
    this.password = page.locator('tlm-auth-password input[name=password]');
  }

  async open(address = '/'): Promise<void> {
    await this.page.goto(address);
    // The first start of a worker compiles the whole app.
    await expect(this.page).toHaveURL(/\/auth\/[a-z]/, { timeout: 30_000 });
  }

  /** With a login by face or finger, whose page may be gone again before anybody has looked for it. */
  async openToBeLetIn(): Promise<void> {
    await this.page.goto('/');
    await expect(this.page).not.toHaveURL('/');
    await this.expectToBeIn();
  }

  async enterUserId(userId: string): Promise<void> {
    await this.userId.fill(userId);
    await this.press('Continue');
  }

  async enterPassword(password = demoPassword): Promise<void> {
    await this.password.fill(password);
    await this.press('Log in');
  }

  async logIn(userId: string, password?: string): Promise<void> {
    await this.enterUserId(userId);
    await this.enterPassword(password);
  }

  async expectToBeIn(): Promise<void> {
    await expect(this.page).toHaveURL(/\/main\/tabs\/overview/, { timeout: 15_000 });
    await expect(this.page.locator('ion-tab-bar')).toBeVisible();
  }
}
