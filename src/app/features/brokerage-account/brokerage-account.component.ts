import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { FlowFacade } from '@app/interaction/flow/flow.facade';
import {
  BROKERAGE_ACCOUNT_FLOW,
  FlowSetBrokerageAccountFlowContext,
} from '@app/store/brokerage-account/brokerage-account-flow.state';
import { FlowComponent } from '@app/shared/wizard/flow.component';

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
