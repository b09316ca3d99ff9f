import type { Locator, Page } from '@playwright/test';
import { LoginScreen } from './login-screen';

/** The first page after the login, and the share price that it leads to. */
export class OverviewScreen {
  readonly content: Locator;
  readonly total: Locator;
  /** The total once it has moved into the header. */
  readonly headerTotal: Locator;
  readonly breakdown: Locator;
  readonly plans: Locator;
  readonly messages: Locator;
  readonly sharePrices: Locator;
  readonly failure: Locator;

  constructor(readonly page: Page) {
    const overview = page.locator('tlm-overview');
    this.content = overview.locator('ion-content');
    this.total = overview.locator('.large-total');
    this.headerTotal = overview.locator('.header-total');
    this.breakdown = overview.locator('tlm-total-breakdown');
    this.plans = overview.locator('tlm-plan-summary');
    this.messages = overview.locator('tlm-communication-widget');
    this.sharePrices = overview.locator('tlm-share-price-widget');
    this.failure = overview.locator('tlm-loading-failed');
  }

  async logIn(userId = '10000001'): Promise<void> {
    const login = new LoginScreen(this.page);
    await login.open();
    await login.logIn(userId);
    await login.expectToBeIn();
  }

  /** After a restart the phone knows whose it is. */
  async logInAgain(): Promise<void> {
    const login = new LoginScreen(this.page);
    await login.open();
    await login.enterPassword();
    await login.expectToBeIn();
  }

  async choosePortfolio(name: string): Promise<void> {
    await this.content.locator('ion-segment-button').filter({ hasText: name }).click();
  }

  async scrollTo(position: number): Promise<void> {
    await this.content.evaluate(async (content, top) => {
      await (content as HTMLElement & { scrollToPoint(x: number, y: number): Promise<void> }).scrollToPoint(0, top);
    }, position);
  }

  async press(name: string): Promise<void> {
    await this.page.getByRole('button', { name, exact: true }).filter({ visible: true }).click();
  }
}
