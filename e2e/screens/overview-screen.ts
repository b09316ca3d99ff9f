import type { Locator, Page } from '@playwright/test';
import { AppScreen } from './app-screen';
import { LoginScreen } from './login-screen';

/** The first page after the login, and the share price that it leads to. */
export class OverviewScreen extends AppScreen {
  readonly header: Locator;
  readonly content: Locator;
  readonly total: Locator;
  /** The total once it has moved into the header. */
  readonly headerTotal: Locator;
  readonly breakdown: Locator;
  readonly plans: Locator;
  readonly messages: Locator;
  readonly sharePrices: Locator;
  readonly failure: Locator;

  constructor(page: Page) {
    super(page);
    const overview = page.locator('tlm-overview');
    this.header = overview.locator('ion-header');
    this.content = overview.locator('ion-content');
    this.total = overview.locator('.large-total');
    this.headerTotal = overview.locator('.header-total');
    this.breakdown = overview.locator('tlm-total-breakdown');
    this.plans = overview.locator('tlm-plan-summary');
    this.messages = overview.locator('tlm-communication-widget');
    this.sharePrices = overview.locator('tlm-share-price-widget');
    this.failure = overview.locator('tlm-loading-failed');
  }

  async logIn(userId = '10000001', { textSize = '100%', direction = '' } = {}): Promise<void> {
    const login = new LoginScreen(this.page);
    await login.open();
    await this.page.addStyleTag({ content: `html { font-size: ${textSize} }` });
    if (direction) {
      await this.page.evaluate((side) => (document.documentElement.dir = side), direction);
    }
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

  /** Texts that the screen or their own place cuts off; what can be swiped into view does not count. */
  cutTexts(): Promise<string[]> {
    return this.page.locator('tlm-main').evaluate((main) =>
      [...main.querySelectorAll('*')]
        .filter(
          (part) =>
            part.matches(':not(:has(*), .visually-hidden)') && !part.closest('tlm-slider-wrapper, tlm-button-list'),
        )
        .filter((part) => {
          const text = document.createRange();
          text.selectNodeContents(part);
          const { left, right, width } = text.getBoundingClientRect();
          const edges = (
            part.closest('.card, .plan-card, tlm-total-breakdown') ?? document.body
          ).getBoundingClientRect();
          return width > 1 && (left < edges.left || right > edges.right);
        })
        .map((part) => part.textContent.trim()),
    );
  }
}
