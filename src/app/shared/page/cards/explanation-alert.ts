import { inject, Injectable } from '@angular/core';
import { Store } from '@ngxs/store';
import { MessageSeverity } from '@app/base/enums';
import type { ServerMessage } from '@app/base/types';
import { AlertConfig, AlertQueue } from '@app/server/actions/alert.actions';

const explanation = {
  headerNlsKey: 'global.title.WhatIsThis',
  actions: [{ action: 'cancel', textKey: 'global.button.GotIt' }],
};

@Injectable({ providedIn: 'root' })
export class FootnoteFacade {
  private readonly store = inject(Store);

  sendAlertAction(message: string): void {
    this.store.dispatch(new AlertQueue({ id: 'tlm-footnote-alert-id', ...explanation, message }));
  }
}

@Injectable({ providedIn: 'root' })
export class HelpActionFacade {
  private readonly store = inject(Store);

  /** One alert for each message, shown one after the other. */
  displayHelpMessages(messages: readonly ServerMessage[]): void {
    for (const { text, type } of messages) {
      const alertLevel = (typeof type === 'string' ? MessageSeverity[type] : type) ?? MessageSeverity.INFO;
      const alert: AlertConfig = { id: 'tlm-help-action-alert-id', ...explanation, message: text, alertLevel };
      this.store.dispatch(new AlertQueue(alert));
    }
  }
}
