import { Injectable } from '@angular/core';
import type { WaitingCaller } from '@app/server/errors/waiting-caller';

/** The server call that waits until the participant has shown who they are. There is one at a time. */
@Injectable({ providedIn: 'root' })
export class ParkedCaller {
  private parked?: WaitingCaller;
  private checked?: WaitingCaller;
  private isGivenUpInCheck = false;

  /** The latest call takes the place of an earlier one. */
  park(caller: WaitingCaller): void {
    const earlier = this.parked;
    this.parked = caller;
    if (earlier) {
      this.giveUp(earlier);
    }
  }

  /** What is being checked may be carried out yet, so its caller learns only then that nothing came of it. */
  giveUp(caller: WaitingCaller): void {
    if (caller === this.checked) {
      this.isGivenUpInCheck = true;
    } else {
      caller.abandon();
    }
  }

  /** Whether a call still waits for the participant. */
  get isWaiting(): boolean {
    return !!this.parked && !this.parked.closed;
  }

  /** Whether no later call has taken its place. */
  isLatest(caller: WaitingCaller | undefined): boolean {
    return caller === this.parked;
  }

  startCheck(): WaitingCaller | undefined {
    this.isGivenUpInCheck = false;
    this.checked = this.parked;
    return this.checked;
  }

  endCheck(): void {
    const caller = this.checked;
    this.checked = undefined;
    if (caller && this.isGivenUpInCheck) {
      this.giveUp(caller);
    }
  }
}
