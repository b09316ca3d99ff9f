import { expect, type Locator, type Page } from '@playwright/test';
import { usualTradingRules, type TradingRules } from '../../participant-server/participants/trading-rules';
import type { ReceivedCall } from '../../participant-server/visitors';
import type { Control } from '../support/control';
import { AppScreen } from './app-screen';
import { LoginScreen } from './login-screen';

/** Holds 300 shares of one kind from two plans. */
export const seller = '10000034';

/** An order of the only holding there is, from the quantity to the confirmation. */
export class SellingScreen extends AppScreen {
  /** The step on top; those beneath it are alive. */
  readonly step: Locator;
  readonly title: Locator;
  readonly total: Locator;
  readonly estimation: Locator;
  readonly banners: Locator;

  constructor(
    page: Page,
    readonly control: Control,
  ) {
    super(page);
    this.step = page.locator('.ion-page:not(.ion-page-hidden) > tlm-flow-step').last();
    this.title = this.step.locator('.header-piece h1');
    this.total = this.step.getByLabel('Quantity', { exact: true });
    this.estimation = this.step.locator('tlm-estimation-details');
    this.banners = this.step.locator('tlm-page-banner');
  }

  async logIn(rules: Partial<TradingRules> = {}): Promise<void> {
    await this.control.change(seller, { trading: { ...usualTradingRules, ...rules } });
    const login = new LoginScreen(this.page);
    await login.open();
    await login.logIn(seller);
    await login.expectToBeIn();
  }

  async start(): Promise<void> {
    await this.page.getByRole('button', { name: 'Transact' }).first().click();
    await this.expectStep('What would you like to do?');
    await this.step.locator('tlm-choice-row', { hasText: 'Sell' }).click();
    await this.press('Next');
  }

  async startAtQuantity(): Promise<void> {
    await this.start();
    await this.expectStep('How would you like to sell?');
    await this.press('Next');
    await this.expectStep('Choose the quantity');
  }

  async expectStep(title: string): Promise<void> {
    await expect(this.title).toHaveText(title);
    await expect(this.page.locator('.step-is-changing')).toHaveCount(0);
  }

  override button(name: string): Locator {
    return this.step.getByRole('button', { name });
  }

  async enterTotal(quantity: string): Promise<void> {
    await this.total.fill(quantity);
    await this.total.press('Enter');
  }

  async openPositions(name: string): Promise<void> {
    await this.step.locator('tlm-quantity-group-list button', { hasText: name }).click();
    await expect(this.sheet.getByRole('button', { name: 'Done' })).toBeVisible();
  }

  async closePositions(): Promise<void> {
    await this.sheet.getByRole('button', { name: 'Done' }).click();
    await expect(this.sheet).toHaveCount(0);
  }

  /** From the quantity to the summary, with the accounts as the server proposes them. */
  async goToSummary(): Promise<void> {
    await this.press('Next');
    await this.expectStep('Where should the proceeds go?');
    await this.press('Check order');
    await this.expectStep('Check your order');
  }

  async accept(): Promise<void> {
    await this.step.getByRole('checkbox').check();
  }

  async choose(title: string, choice: string): Promise<void> {
    await this.step.locator('tlm-account-select', { hasText: title }).getByRole('combobox').click();
    await this.sheet.locator('tlm-lookup-list-item', { hasText: choice }).click();
  }

  /** The value beside a label of the summary or the confirmation. */
  value(label: string): Locator {
    return this.step
      .locator('.line, .parent, .child')
      .filter({ has: this.page.getByText(label, { exact: true }) })
      .locator('> :last-child');
  }

  submits(): Promise<ReceivedCall[]> {
    return this.control.calls('orderEntry/submit');
  }

  async bodiesOf(action: string): Promise<Record<string, unknown>[]> {
    return (await this.control.calls(`orderEntry/${action}`)).map(({ body }) => body as Record<string, unknown>);
  }
}
