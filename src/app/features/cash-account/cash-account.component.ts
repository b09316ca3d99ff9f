import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { FlowFacade } from '@app/interaction/flow/flow.facade';
import { CASH_ACCOUNT_FLOW, FlowSetCashAccountFlowContext } from '@app/store/cash-account/cash-account-flow.state';
import { FlowComponent } from '@app/shared/wizard/flow.component';

/** The frame in which the steps of a cash account's entry are shown. */
@Component({
  selector: 'tlm-cash-account',
  imports: [FlowComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: '<tlm-flow />',
})
export class CashAccountComponent {
  constructor() {
    inject(FlowFacade).start(CASH_ACCOUNT_FLOW, FlowSetCashAccountFlowContext);
  }
}
