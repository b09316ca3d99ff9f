/**
 * Dispatched by NativeKeyboardService as the keyboard starts to show or hide.
 */
export class KeyboardUpdateKeyboardStatus {
  static readonly type = '[Keyboard] Update Keyboard Status';
  constructor(public readonly isOpen: boolean) {}
}
