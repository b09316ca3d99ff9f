import { expect, type Locator, type Page } from '@playwright/test';

/** A page of a wizard that the server describes; pages beneath it stay alive. */
export class ServerFormScreen {
  readonly title: Locator;
  readonly alert: Locator;

  constructor(readonly page: Page) {
    this.title = page.getByRole('heading', { level: 1 }).filter({ visible: true }).last();
    this.alert = page.locator('ion-alert');
  }

  field(name: string): Locator {
    return this.page.getByRole('textbox', { name }).filter({ visible: true }).last();
  }

  async press(name: string): Promise<void> {
    await this.page.getByRole('button', { name, exact: true }).filter({ visible: true }).last().click();
  }

  /** Answers the alert on screen. */
  async answer(button: string): Promise<void> {
    await this.alert.getByRole('button', { name: button, exact: true }).click();
    await expect(this.alert).toHaveCount(0);
  }
}
