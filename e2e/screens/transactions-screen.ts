import { expect, type Locator, type Page } from '@playwright/test';
import { AppScreen } from './app-screen';
import { LoginScreen } from './login-screen';

/** The transactions tab, the history and the record of one transaction. */
export class TransactionsScreen extends AppScreen {
  readonly tab: Locator;
  readonly cards: Locator;
  readonly recentRows: Locator;
  readonly history: Locator;
  readonly record: Locator;
  readonly status: Locator;

  constructor(page: Page) {
    super(page);
    this.tab = page.locator('tlm-transactions');
    this.cards = this.tab.locator('tlm-transaction-widget');
    this.recentRows = this.tab.locator('tlm-table-view .row');
    this.history = page.locator('tlm-transaction-history');
    this.record = page.locator('tlm-transaction-record');
    this.status = this.record.locator('tlm-transaction-status');
  }

  async logInAndOpen(userId = '10000001'): Promise<void> {
    const login = new LoginScreen(this.page);
    await login.open();
    await login.logIn(userId);
    await login.expectToBeIn();
    await this.page.getByRole('tab', { name: /^Transa/ }).click();
    await expect(this.tab).toBeVisible();
  }

  /** Opens an open transaction by its status. */
  async openCard(status: string): Promise<void> {
    await this.cards.filter({ hasText: status }).locator('.card').click();
    await expect(this.status).toHaveText(status);
  }

  /** Goes back from the record or the history. */
  async leave(place: Locator): Promise<void> {
    await place.getByRole('button', { name: 'Back', exact: true }).click();
    await expect(place).toHaveCount(0);
  }

  async closeSheet(): Promise<void> {
    await this.sheet.getByRole('button', { name: 'Close' }).click();
    await expect(this.sheet).toHaveCount(0);
  }
}
