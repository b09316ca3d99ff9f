import { ChangeDetectionStrategy, Component, inject, Injectable } from '@angular/core';
import { Store } from '@ngxs/store';
import { FlowComponent } from '@app/shared/wizard/flow.component';
import { FlowSetBrokerageAccountFlowContext } from '@app/store/brokerage-account/brokerage-account-flow.actions';
import { BROKERAGE_ACCOUNT_FLOW } from '@app/store/brokerage-account/brokerage-account-flow.state';
import { FlowInitContext } from '@app/store/flow/flow.actions';

@Injectable({ providedIn: 'root' })
export class BrokerageAccountFacade {
  private readonly store = inject(Store);

  initBrokerageAccountFlow(addOptions = true): void {
    this.store.dispatch([
      new FlowInitContext(BROKERAGE_ACCOUNT_FLOW),
      new FlowSetBrokerageAccountFlowContext({ addOptions }),
    ]);
  }
}

/** The frame in which the steps of a brokerage account's entry are shown. */
@Component({
  selector: 'tlm-brokerage-account',
  imports: [FlowComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: '<tlm-flow />',
})
export class BrokerageAccountComponent {
  constructor() {
    inject(BrokerageAccountFacade).initBrokerageAccountFlow();
  }
}
