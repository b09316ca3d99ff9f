import { expect, type Locator, type Page } from '@playwright/test';
import { LoginScreen } from './login-screen';

/** The transactions tab, the history and the record of one transaction. */
export class TransactionsScreen {
  readonly tab: Locator;
  readonly cards: Locator;
  readonly recentRows: Locator;
  readonly history: Locator;
  readonly record: Locator;
  readonly status: Locator;
  readonly sheet: Locator;
  readonly alert: Locator;

  constructor(readonly page: Page) {
    this.tab = page.locator('tlm-transactions');
    this.cards = this.tab.locator('tlm-transaction-widget');
    this.recentRows = this.tab.locator('tlm-table-view .row');
    this.history = page.locator('tlm-transaction-history');
    this.record = page.locator('tlm-transaction-record');
    this.status = this.record.locator('tlm-transaction-status');
    this.sheet = page.locator('ion-modal');
    this.alert = page.locator('ion-alert');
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

  async press(name: string): Promise<void> {
    await this.page.getByRole('button', { name, exact: true }).filter({ visible: true }).click();
  }

  /** Goes back from the record or the history. */
  async leave(place: Locator): Promise<void> {
    await place.getByRole('button', { name: 'Back', exact: true }).click();
    await expect(place).toHaveCount(0);
  }

  /** Answers the alert on screen. */
  async answer(button: string): Promise<void> {
    const answer = this.alert.getByRole('button', { name: button });
    await answer.click();
    // What comes of it may be told in an alert of its own.
    await expect(answer).toHaveCount(0);
  }

  async closeSheet(): Promise<void> {
    await this.sheet.getByRole('button', { name: 'Close' }).click();
    await expect(this.sheet).toHaveCount(0);
  }
}
