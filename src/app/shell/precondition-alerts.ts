import { inject, Injectable } from '@angular/core';
import { Store } from '@ngxs/store';
import { ADD_NPI_ACTION, PRE_TRADE_REQUEST_ACTION, QUIT_NPI_ACTION } from '@app/server/errors/precondition-error';
import { FlowFacade } from '@app/interaction/flow/flow.facade';
import { getCurrentFlowName } from '@app/interaction/flow/flow.selectors';
import { AppFacade } from './app.facade';

/** Does what the participant chose when the server refused a call until something else is settled. */
@Injectable({ providedIn: 'root' })
export class PreconditionAlerts {
  private readonly appFacade = inject(AppFacade);
  private readonly flowFacade = inject(FlowFacade);
  private readonly store = inject(Store);

  followAnswers(): void {
    this.appFacade.lastAlert$.subscribe(({ isShowing, action }) => {
      if (!isShowing) {
        void this.answer(action);
      }
    });
  }

  private async answer(action: string | null | undefined): Promise<void> {
    switch (action) {
      case PRE_TRADE_REQUEST_ACTION:
        return this.appFacade.dispatchPreTradeApprovalAction();
      case ADD_NPI_ACTION:
        await this.leaveWizard();
        return this.appFacade.handleNpiAlertTrigger();
      case QUIT_NPI_ACTION:
        return this.leaveWizard();
    }
  }

  /** The alert comes up outside of wizards too. */
  private async leaveWizard(): Promise<void> {
    if (this.store.selectSnapshot(getCurrentFlowName)) {
      await this.flowFacade.exit();
    }
  }
}
