/*
 * Carries the keyboard events of the Capacitor plugin into the app. The constructor adds the
 * listeners, which feed four streams and, when showing or hiding begins, also the store. The
 * isOpen flag follows the same two events and lets revealField scroll only while the keyboard is
 * up. Commands go the other way through logFailure, so a failure is logged and still rejects.
 */
import { inject, Injectable } from '@angular/core';
import { Keyboard } from '@capacitor/keyboard';
import { Store } from '@ngxs/store';
import { Subject } from 'rxjs';
import { blurActiveElement } from '@app/base/helpers';
import { BackendExceptionLogService } from '@app/server/logging/backend-exception-log.service';
import { KeyboardUpdateKeyboardStatus } from './keyboard.actions';
import { logFailure } from '../log-failure';
import { KeyboardService, type KeyboardHeight } from './keyboard.service';

@Injectable()
export class NativeKeyboardService extends KeyboardService {
  private readonly store = inject(Store);
  private readonly backendExceptionLogService = inject(BackendExceptionLogService);

  /**
   * A Subject does not replay: whoever subscribes after an event has to take the present state
   * from the store.
   */
  readonly keyboardWillShow = new Subject<KeyboardHeight>();
  readonly keyboardDidShow = new Subject<KeyboardHeight>();
  readonly keyboardWillHide = new Subject<void>();
  readonly keyboardDidHide = new Subject<void>();
  private isOpen = false;

  constructor() {
    super();
    // An iPhone makes the page smaller some time after the keyboard has come, and leaves the scrolling to it.
    window.addEventListener('resize', () => this.revealField());
    // Moving to another field while the keyboard stays open need not resize the page, so the focus
    // is watched as well.
    document.addEventListener('focusin', () => this.revealField());
    void Keyboard.addListener('keyboardWillShow', (info) => {
      // Set before subscribers and the store are told, so a resize or focus change they cause
      // already finds the keyboard open.
      this.isOpen = true;
      this.keyboardWillShow.next(info);
      this.store.dispatch(new KeyboardUpdateKeyboardStatus(true));
    });
    void Keyboard.addListener('keyboardDidShow', (info) => this.keyboardDidShow.next(info));
    void Keyboard.addListener('keyboardWillHide', () => {
      this.isOpen = false;
      this.keyboardWillHide.next();
      this.store.dispatch(new KeyboardUpdateKeyboardStatus(false));
    });
    void Keyboard.addListener('keyboardDidHide', () => {
      // The field loses its focus before subscribers hear of the event, so they do not find it
      // still active.
      blurActiveElement();
      this.keyboardDidHide.next();
    });
  }

  setAccessoryBarVisible(isVisible: boolean): Promise<void> {
    return logFailure(this.backendExceptionLogService, () => Keyboard.setAccessoryBarVisible({ isVisible }));
  }

  hideKeyboard(): Promise<void> {
    return logFailure(this.backendExceptionLogService, () => Keyboard.hide());
  }

  showKeyboard(): Promise<void> {
    return logFailure(this.backendExceptionLogService, () => Keyboard.show());
  }

  setScroll(options: { isDisabled: boolean }): Promise<void> {
    return logFailure(this.backendExceptionLogService, () => Keyboard.setScroll(options));
  }

  private revealField(): void {
    if (this.isOpen) {
      // With "nearest", a field that is already fully in view does not move.
      document.activeElement?.scrollIntoView({ block: 'nearest' });
    }
  }
}
