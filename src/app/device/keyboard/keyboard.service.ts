import type { Observable } from 'rxjs';

export interface KeyboardHeight {
  keyboardHeight: number;
}

/** The on-screen keyboard. */
export abstract class KeyboardService {
  abstract readonly keyboardWillShow: Observable<KeyboardHeight>;
  abstract readonly keyboardDidShow: Observable<KeyboardHeight>;
  abstract readonly keyboardWillHide: Observable<void>;
  abstract readonly keyboardDidHide: Observable<void>;

  /** The bar with "previous", "next" and "done" above the keyboard of an iPhone. */
  abstract setAccessoryBarVisible(isVisible: boolean): Promise<void>;
  abstract hideKeyboard(): Promise<void>;
  abstract showKeyboard(): Promise<void>;
  abstract setScroll(options: { isDisabled: boolean }): Promise<void>;
}
