import type { Locator, Page } from '@playwright/test';
import { demoCode } from '../../participant-server/participants/people';
import { LoginScreen } from './login-screen';

/** The pages on which whoever has no password, or an expired one, comes to a new one. */
export class PasswordRecoveryScreen extends LoginScreen {
  readonly email: Locator;
  readonly answerToQuestion: Locator;
  readonly oneTimePassword: Locator;
  readonly newPassword: Locator;
  readonly confirmation: Locator;

  constructor(page: Page) {
    super(page);
    this.email = page.locator('tlm-auth-user-identification input[name=emailId]');
    this.answerToQuestion = page.locator('tlm-auth-identity-questionnaire').getByRole('textbox');
    this.oneTimePassword = page.locator('tlm-auth-one-time-password input');
    this.newPassword = page.locator('tlm-create-password input[name=password]');
    this.confirmation = page.locator('tlm-create-password input[name=confirmPassword]');
  }

  async identify(email: string): Promise<void> {
    await this.email.fill(email);
    await this.continueFrom('tlm-auth-user-identification');
  }

  async answerQuestion(answer = 'Basel'): Promise<void> {
    await this.answerToQuestion.fill(answer);
    await this.continueFrom('tlm-auth-identity-questionnaire');
  }

  async enterOneTimePassword(code = demoCode): Promise<void> {
    await this.oneTimePassword.fill(code);
    await this.continueFrom('tlm-auth-one-time-password');
  }

  async choosePassword(password: string): Promise<void> {
    await this.newPassword.fill(password);
    await this.confirmation.fill(password);
    await this.press('Log in');
  }

  /** The button comes to life when the field is left, for which a finger's touch is enough. */
  private async continueFrom(tag: string): Promise<void> {
    const button = this.page.locator(tag).getByRole('button', { name: 'Continue' });
    await button.dispatchEvent('pointerdown');
    await button.click();
  }
}
