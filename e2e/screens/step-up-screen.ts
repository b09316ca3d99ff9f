import { expect, type Locator, type Page } from '@playwright/test';
import { demoCode } from '../../participant-server/participants/people';
import type { Control } from '../support/control';
import { openCalls, press } from './calls-screen';
import type { LoginScreen } from './login-screen';

/** A page whose call has to be confirmed, and the card that asks for it. */
export class StepUpScreen {
  static readonly service = 'preferences/save';

  readonly card: Locator;
  readonly code: Locator;
  readonly section: Locator;
  readonly refusal: Locator;
  login!: LoginScreen;

  constructor(
    private readonly page: Page,
    private readonly control: Control,
  ) {
    this.card = page.locator('tlm-two-fa-modal');
    this.code = this.card.getByRole('textbox', { name: 'Security code' });
    this.section = page.locator('tlm-calls-section');
    this.refusal = this.section.getByText('The action was not authorised, so it was not carried out.');
  }

  async open(userId?: string): Promise<void> {
    this.login = await openCalls(this.page, userId);
  }

  /** Sends the page's call, which the server demands a second factor for. */
  async challenge(how?: Parameters<Control['challenge']>[1]): Promise<void> {
    await this.control.challenge(StepUpScreen.service, how);
    await press(this.page, 'Save');
    await expect(this.card).toBeVisible();
  }

  /** Digit by digit, as participants do. */
  async enterCode(code = demoCode): Promise<void> {
    await expect(this.code).toBeFocused();
    await this.code.pressSequentially(code);
  }

  async expectDone(): Promise<void> {
    await expect(this.section).toContainText('Last: answered');
    await expect(this.card).toHaveCount(0);
    expect(await this.control.calls(StepUpScreen.service)).toHaveLength(1);
    expect((await this.control.calls('twoFaSigning/sign')).filter(({ status }) => status === 200)).toHaveLength(1);
  }

  /** Nothing was sent, the page says so, and the next try works. */
  async expectNothingDone(): Promise<void> {
    await expect(this.card).toHaveCount(0);
    await expect(this.section).toContainText('Last: failed with 0');
    await expect(this.refusal).toBeVisible();
    await expect(this.login.alert).toHaveCount(0);
    expect(await this.control.calls('twoFaSigning/sign')).toEqual([]);
    await press(this.page, 'Save');
    await expect(this.section).toContainText('Last: answered');
  }
}
