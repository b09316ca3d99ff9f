import { expect, type Locator, type Page } from '@playwright/test';
import { AppScreen } from './app-screen';
import { MoreScreen } from './more-screen';

/** The choice of how the tax on vesting shares is paid, from its task or a link to its end. */
export class ElectionScreen extends AppScreen {
  readonly app: MoreScreen;
  readonly title: Locator;
  readonly progress: Locator;

  constructor(page: Page) {
    super(page);
    this.app = new MoreScreen(page);
    this.title = this.shown('.header-piece h1').last();
    this.progress = this.shown('[role=progressbar]');
  }

  async openFromTask(awards: string, userId = '10000065'): Promise<void> {
    await this.app.logInAndOpen(userId);
    await this.app.tab('Tasks').click();
    await this.task(awards).getByRole('button').click();
    await expect(this.page).toHaveURL(/\/tav-election\//);
  }

  /** The link stands in a text of the server, here at the end of the More page. */
  async openFromLink(id: string, userId = '10000065'): Promise<void> {
    await this.page.route(/\/globalization\/translations\?/, async (route) => {
      const answer = await route.fetch();
      const texts = await answer.json();
      const link = `<a navigateto="tavElection?id=${id}" navigationtype="trigger">your taxes</a>`;
      texts.entries['tlp.global.text.LegalNotice'] = link;
      await route.fulfill({ response: answer, json: texts });
    });
    await this.app.logInAndOpen(userId);
    await this.page.locator('tlm-legal-section').getByText('your taxes').click();
    await expect(this.page).toHaveURL(/\/tav-election\//);
  }

  task(awards: string): Locator {
    return this.page.locator('tlm-task-widget', { hasText: `Tax on ${awards}` });
  }

  /** Of the page on top; those beneath stay alive. */
  shown(selector: string): Locator {
    return this.page.locator(`tlm-tav-election .ion-page:not(.ion-page-hidden) ${selector}`);
  }

  async goOnTo(title: string, button = 'Next'): Promise<void> {
    await this.press(button);
    await expect(this.title).toHaveText(title);
  }

  /** From the page of the shares. */
  async goToSummary(method?: string): Promise<void> {
    await this.goOnTo('How would you like to pay the taxes?');
    if (method) {
      await this.shown('tlm-choice-row').getByText(method, { exact: true }).click();
    }
    await this.goOnTo('Check your choice');
  }

  async expectDone(): Promise<void> {
    await expect(this.title).toHaveText('Your choice has been submitted');
    await expect(this.button('Back')).toHaveCount(0);
  }
}
