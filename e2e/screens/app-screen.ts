import { expect, type Locator, type Page } from '@playwright/test';

/** What a journey does on any page of the app. */
export class AppScreen {
  readonly alert: Locator;
  readonly sheet: Locator;

  constructor(readonly page: Page) {
    this.alert = page.locator('ion-alert');
    this.sheet = page.locator('ion-modal');
  }

  /** Of the page on top; those beneath stay alive. */
  button(name: string | RegExp): Locator {
    return this.page
      .getByRole('button', { name, exact: typeof name === 'string' })
      .filter({ visible: true })
      .last();
  }

  async press(name: string | RegExp): Promise<void> {
    await this.button(name).click();
  }

  /** Answers the alert on screen. */
  async answer(button: string): Promise<void> {
    const answer = this.alert.getByRole('button', { name: button });
    await answer.click();
    // What comes of it may be told in an alert of its own.
    await expect(answer).toHaveCount(0);
  }
}
