import { Injectable } from '@angular/core';
import { injectQuestions } from '../alert/questions';
import type { AcknowledgeAlertRequest } from './acknowledge-alert.actions';

const confirmAction = 'acknowledgement-alert-confirm';

/** Puts a server's question to the participant and lets the waiting caller go on only after a confirmation. */
@Injectable({ providedIn: 'root' })
export class AcknowledgeAlertService {
  private readonly questions = injectQuestions();

  /** A question that was still open counts as denied and is asked no more. */
  async showAcknowledgeAlert({ message, subscriber, data, rethrowOnDeny }: AcknowledgeAlertRequest): Promise<void> {
    this.questions.withdraw();
    const answer = await this.questions.ask({
      id: 'acknowledgement-alert-id',
      headerNlsKey: message.title,
      message: message.text,
      actions: [
        { textKey: message.denyAction, action: 'acknowledgement-alert-deny' },
        { textKey: message.confirmAction, action: confirmAction },
      ],
    });
    if (subscriber.closed) {
      return;
    }
    if (answer === confirmAction) {
      subscriber.next(data);
      subscriber.complete();
    } else if (rethrowOnDeny) {
      subscriber.error(new Error('User Acknowledgement denied'));
    } else {
      subscriber.complete();
    }
  }
}
