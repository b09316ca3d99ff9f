import { inject, Injectable } from '@angular/core';
import { Store } from '@ngxs/store';
import type { Observable } from 'rxjs';
import {
  AlertQueue,
  AlertWithdraw,
  getLastActionedAlert,
  type AlertConfig,
  type LastActionedAlert,
} from '@app/server/actions/alert.actions';
import type { AcknowledgeAlertRequest } from './acknowledge-alert.actions';

const alertId = 'acknowledgement-alert-id';
const confirmAction = 'acknowledgement-alert-confirm';
const denyAction = 'acknowledgement-alert-deny';

/** Puts a server's question to the participant and lets the waiting caller go on only after a confirmation. */
@Injectable({ providedIn: 'root' })
export class AcknowledgeAlertService {
  private readonly store = inject(Store);
  private requestNumber = 0;
  /** The question of the pending request. */
  private question?: AlertConfig;

  acknowledgeAlertData: AcknowledgeAlertRequest | null = null;

  constructor() {
    this.store.select(getLastActionedAlert).subscribe((lastAlert) => this.takeAnswer(lastAlert));
  }

  /** Completes when the question is queued. One that was still open counts as denied and is asked no more. */
  showAcknowledgeAlert(request: AcknowledgeAlertRequest): Observable<unknown> {
    const [replaced, replacedQuestion] = [this.acknowledgeAlertData, this.question];
    this.acknowledgeAlertData = request;
    // The answer carries the number back: it can never confirm a question that was not the one on screen.
    const data = ++this.requestNumber;
    const { title, text, ...labels } = request.message;
    this.question = {
      id: alertId,
      headerNlsKey: title,
      message: text,
      actions: [
        { textKey: labels.denyAction, action: denyAction, data },
        { textKey: labels.confirmAction, action: confirmAction, data },
      ],
    };
    const queue = this.store.dispatch(new AlertQueue(this.question));
    if (replaced && replacedQuestion) {
      this.store.dispatch(new AlertWithdraw(replacedQuestion));
      deny(replaced);
    }
    return queue;
  }

  private takeAnswer({ isShowing, action, alert }: LastActionedAlert): void {
    const request = this.acknowledgeAlertData;
    if (isShowing || !request || alert?.id !== alertId || alert.actions[0]?.data !== this.requestNumber) {
      return;
    }
    this.acknowledgeAlertData = null;
    if (action !== confirmAction) {
      deny(request);
    } else if (!request.subscriber.closed) {
      request.subscriber.next(request.data);
      request.subscriber.complete();
    }
  }
}

function deny({ subscriber, rethrowOnDeny }: AcknowledgeAlertRequest): void {
  if (subscriber.closed) {
    return;
  }
  if (rethrowOnDeny) {
    subscriber.error(new Error('User Acknowledgement denied'));
  } else {
    subscriber.complete();
  }
}
