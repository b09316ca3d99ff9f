import { inject, Injectable } from '@angular/core';
import { Store } from '@ngxs/store';
import type { Observable } from 'rxjs';
import {
  ALERT_STATE,
  AlertClearQueueAlerts,
  AlertQueue,
  getLastActionedAlert,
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

  acknowledgeAlertData: AcknowledgeAlertRequest | null = null;

  constructor() {
    this.store.select(getLastActionedAlert).subscribe((lastAlert) => this.takeAnswer(lastAlert));
  }

  /** Completes when the question is queued. One that was still open counts as denied and leaves the screen. */
  showAcknowledgeAlert(request: AcknowledgeAlertRequest): Observable<unknown> {
    const replaced = this.acknowledgeAlertData;
    this.acknowledgeAlertData = request;
    // The answer carries the number back: it can never confirm a question that was not the one on screen.
    const data = ++this.requestNumber;
    const { title, text, ...labels } = request.message;
    const queue = this.store.dispatch(
      new AlertQueue({
        id: alertId,
        headerNlsKey: title,
        message: text,
        actions: [
          { textKey: labels.denyAction, action: denyAction, data },
          { textKey: labels.confirmAction, action: confirmAction, data },
        ],
      }),
    );
    if (replaced) {
      if (this.store.selectSnapshot(ALERT_STATE).alerts[0]?.id === alertId) {
        this.store.dispatch(new AlertClearQueueAlerts());
      }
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
