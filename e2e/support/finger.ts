import { expect, type CDPSession, type Page } from '@playwright/test';
import { resumePainting } from './painting';

/** A finger that stays on the screen, which a tap cannot stand for. */
export class Finger {
  private constructor(
    private readonly page: Page,
    private readonly session: CDPSession,
  ) {}

  static async over(page: Page): Promise<Finger> {
    await resumePainting(page);
    return new Finger(page, await page.context().newCDPSession(page));
  }

  /** Right after a tap it would belong to that. */
  async press(x: number, y: number): Promise<void> {
    await expect(this.page.locator('.tap-shield.active')).toHaveCount(0);
    await this.pressAtOnce(x, y);
  }

  async pressAtOnce(x: number, y: number): Promise<void> {
    await this.session.send('Input.dispatchTouchEvent', { type: 'touchStart', touchPoints: [{ x, y }] });
  }

  async moveTo(x: number, y: number): Promise<void> {
    await this.session.send('Input.dispatchTouchEvent', { type: 'touchMove', touchPoints: [{ x, y }] });
  }

  async lift(): Promise<void> {
    await this.session.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] });
  }
}
