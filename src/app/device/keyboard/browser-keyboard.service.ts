/*
 * Fills the place of the phone's keyboard in a browser. Its streams stay silent, and hiding,
 * showing and setting the scroll only resolve after delay(0).
 */
import { Injectable } from '@angular/core';
import { NEVER } from 'rxjs';
import { delay } from '@app/base/helpers';
import { KeyboardService } from './keyboard.service';

/** A browser opens and closes its keyboard itself and tells nothing about it. */
@Injectable()
export class BrowserKeyboardService extends KeyboardService {
  /**
   * NEVER does not complete either, so code that awaits a first event from it would wait forever.
   */
  readonly keyboardWillShow = NEVER;
  readonly keyboardDidShow = NEVER;
  readonly keyboardWillHide = NEVER;
  readonly keyboardDidHide = NEVER;

  async setAccessoryBarVisible(isVisible: boolean): Promise<void> {
    const { Keyboard } = await import('@capacitor/keyboard');
    await Keyboard.setAccessoryBarVisible({ isVisible });
  }

  hideKeyboard(): Promise<void> {
    return delay(0);
  }

  showKeyboard(): Promise<void> {
    return delay(0);
  }

  setScroll(): Promise<void> {
    return delay(0);
  }
}
