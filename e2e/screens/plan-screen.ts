import { expect, type Locator, type Page } from '@playwright/test';
import { AppScreen } from './app-screen';
import { OverviewScreen } from './overview-screen';

/** The page of one plan, and the pages that it leads to. */
export class PlanScreen extends AppScreen {
  readonly plan: Locator;
  readonly total: Locator;
  readonly groups: Locator;
  readonly failure: Locator;

  constructor(page: Page) {
    super(page);
    this.plan = page.locator('tlm-plan-module');
    this.total = this.plan.locator('tlm-plan-module-total');
    this.groups = this.plan.locator('tlm-template-list');
    this.failure = this.plan.locator('tlm-loading-failed');
  }

  /** From the login through the overview. */
  async logInAndOpen(name: string, userId?: string): Promise<void> {
    await new OverviewScreen(this.page).logIn(userId);
    await this.open(name);
    await this.expectToBeShown(name);
  }

  /** By its card on the overview. */
  async open(name: string): Promise<void> {
    await this.page.locator('tlm-plan-summary').getByRole('button', { name, exact: true }).click();
  }

  async expectToBeShown(name: string): Promise<void> {
    await expect(this.plan.getByRole('heading', { name, exact: true })).toBeVisible();
  }

  /** Completes once the page is gone. */
  async leave(page: string): Promise<void> {
    await this.page.locator(page).getByRole('button', { name: 'Back' }).click();
    await expect(this.page.locator(page)).toHaveCount(0);
  }
}
