import { inject, Injectable } from '@angular/core';
import { ModalService } from '@app/store/modal/modal.service';
import { AppFacade } from './app.facade';

/** Asks for the second factor over whatever page the participant is on, and goes when it has been given. */
@Injectable({ providedIn: 'root' })
export class StepUpCard {
  private readonly appFacade = inject(AppFacade);
  private readonly modalService = inject(ModalService);
  private readonly cards: Promise<HTMLIonModalElement>[] = [];

  followChallenges(): void {
    this.appFacade.onSuccessProcessTwoFAChallenge$.subscribe(({ payload }) => {
      const componentProps = { twoFaRequiredErrorData: payload.data };
      const card = this.modalService.openModalPage({
        page: 'TwoFa',
        mode: 'card',
        componentProps,
        severalAtOnce: true,
      });
      this.cards.push(card);
      // However the card goes, the call that waits for it must end; one that was answered stays so.
      card
        .then((element) => element.onDidDismiss())
        .then(
          () => payload.subscriber.abandon(),
          (failure) => payload.subscriber.abandon(failure),
        );
    });
    this.appFacade.onSuccessProcessTwoFAChallengeCompleted$.subscribe(() => this.close());
  }

  /** Help that was opened from the card lies over it and goes with it. */
  private async close(): Promise<void> {
    const card = await this.cards.pop();
    if (card) {
      await this.modalService.dismissPageAndAbove(card.id);
    }
    this.appFacade.stopPolling();
  }
}
