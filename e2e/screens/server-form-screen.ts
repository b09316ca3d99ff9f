import { type Locator, type Page } from '@playwright/test';
import { AppScreen } from './app-screen';

/** A page of a wizard that the server describes; pages beneath it stay alive. */
export class ServerFormScreen extends AppScreen {
  readonly title: Locator;

  constructor(page: Page) {
    super(page);
    this.title = page.getByRole('heading', { level: 1 }).filter({ visible: true }).last();
  }

  field(name: string): Locator {
    return this.page.getByRole('textbox', { name }).filter({ visible: true }).last();
  }
}
