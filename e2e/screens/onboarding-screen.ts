import { expect, type Locator, type Page } from '@playwright/test';
import { demoCode } from '../../participant-server/participants/people';
import { AppScreen } from './app-screen';
import { LoginScreen } from './login-screen';

/** The pages between a login and the app for whoever still has something to do. */
export class OnboardingScreen extends AppScreen {
  readonly login: LoginScreen;
  /** The page on top; those beneath stay alive. */
  readonly current: Locator;
  readonly heading: Locator;
  readonly code: Locator;

  constructor(page: Page) {
    super(page);
    this.login = new LoginScreen(page);
    this.current = page.locator('tlm-flow .ion-page:not(.ion-page-hidden):not(.ion-page-invisible)').last();
    this.heading = this.current.locator('h1');
    this.code = this.current.getByRole('textbox', { name: 'Security code' });
  }

  async logIn(userId = '10000003'): Promise<void> {
    await this.login.open();
    await this.login.logIn(userId);
    await this.expectStep('welcome');
  }

  /** Breaks the visit off and comes back. */
  async logInAgain(): Promise<void> {
    await this.login.open();
    await this.login.enterPassword();
    await this.expectStep('welcome');
  }

  async expectStep(address: string): Promise<void> {
    await expect(this.page).toHaveURL(new RegExp(`/onboarding/${address}$`), { timeout: 15_000 });
    await expect(this.heading).toBeVisible();
    await expect(this.page.locator('.step-is-changing')).toHaveCount(0);
  }

  override button(name: string): Locator {
    return this.current.getByRole('button', { name, exact: true });
  }

  /** Twice, so quickly that it counts as one tap. */
  async doublePress(name: string): Promise<void> {
    const button = this.button(name);
    await expect(button).toBeEnabled();
    await expect(this.page.locator('.tap-shield.active')).toHaveCount(0);
    await button.evaluate((element: HTMLElement) => {
      element.click();
      setTimeout(() => element.click(), 100);
    });
  }

  agreement(name: string): Locator {
    return this.current.locator('tlm-agreement-details').filter({ hasText: name });
  }

  /** Also where the agreement only peeks in. */
  async accept(name: string): Promise<void> {
    // A tap right after another would belong to it.
    await expect(this.page.locator('.tap-shield.active')).toHaveCount(0);
    const accept = this.agreement(name).getByRole('button', { name: 'Accept', exact: true });
    await accept.evaluate((button: HTMLElement) => button.click());
  }

  async fillContacts(email = 'carla@mail.test'): Promise<void> {
    await this.current.getByRole('textbox', { name: 'Private email address' }).fill(email);
  }

  async fillAddress(): Promise<void> {
    await this.current.getByRole('textbox', { name: 'Street and number' }).first().fill('Seestrasse 10');
    await this.current.getByRole('textbox', { name: 'City' }).fill('Zürich');
  }

  async pickDateOfBirth(): Promise<void> {
    await this.current.getByRole('button', { name: 'Date of birth' }).click();
    await this.page.locator('ion-modal').getByRole('button', { name: 'Done' }).click();
    await expect(this.page.locator('ion-modal')).toHaveCount(0);
  }

  async enterPhone(number = '079 123 45 67'): Promise<void> {
    const field = this.current.getByRole('textbox', { name: 'Mobile number' });
    // The field writes a number it holds anew when it is entered.
    await field.focus();
    await field.fill(number);
    await this.press('Send code');
  }

  async enterCode(code = demoCode): Promise<void> {
    await this.code.pressSequentially(code);
  }
}
