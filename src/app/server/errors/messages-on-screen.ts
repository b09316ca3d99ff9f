import { DestroyRef, DOCUMENT, ElementRef, inject, Injectable } from '@angular/core';
import type { ServerMessage } from '@app/base/types';

/** Knows what the participant can read at present of the messages that pages show. */
@Injectable({ providedIn: 'root' })
export class MessagesOnScreen {
  private readonly document = inject(DOCUMENT);
  private readonly messages = new Map<Element, () => ServerMessage | null | undefined>();
  private readonly leaving = new WeakSet<EventTarget>();

  constructor() {
    this.document.addEventListener('ionModalWillDismiss', ({ target }) => target && this.leaving.add(target));
  }

  /** For a component that shows a message, while it is made. */
  add(message: () => ServerMessage | null | undefined): void {
    const host = inject<ElementRef<Element>>(ElementRef).nativeElement;
    this.messages.set(host, message);
    inject(DestroyRef).onDestroy(() => this.messages.delete(host));
  }

  has({ text }: ServerMessage): boolean {
    const modal = [...this.document.querySelectorAll('ion-modal:not(.overlay-hidden)')].findLast(
      (page) => !this.leaving.has(page),
    );
    return [...this.messages].some(
      ([host, message]) =>
        message()?.text === text && host.getClientRects().length > 0 && (!modal || modal.contains(host)),
    );
  }
}
