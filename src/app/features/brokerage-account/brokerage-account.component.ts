import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { FlowComponent } from '@app/shared/wizard/flow.component';
import {
  BROKERAGE_ACCOUNT_FLOW,
  FlowSetBrokerageAccountFlowContext,
} from '@app/store/brokerage-account/brokerage-account-flow.state';
import { FlowFacade } from '@app/interaction/flow/flow.facade';

/** The frame in which the steps of a brokerage account's entry are shown. */
@Component({
  selector: 'tlm-brokerage-account',
  imports: [FlowComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: '<tlm-flow />',
})
export class BrokerageAccountComponent {
  constructor() {
    inject(FlowFacade).start(BROKERAGE_ACCOUNT_FLOW, FlowSetBrokerageAccountFlowContext);
  }
}
