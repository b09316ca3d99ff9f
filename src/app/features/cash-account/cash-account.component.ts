import { ChangeDetectionStrategy, Component, inject, Injectable } from '@angular/core';
import { Store } from '@ngxs/store';
import { FlowComponent } from '@app/shared/wizard/flow.component';
import { FlowSetCashAccountFlowContext } from '@app/store/cash-account/cash-account-flow.actions';
import { CASH_ACCOUNT_FLOW } from '@app/store/cash-account/cash-account-flow.state';
import { FlowInitContext } from '@app/store/flow/flow.actions';

@Injectable({ providedIn: 'root' })
export class CashAccountFacade {
  private readonly store = inject(Store);

  initCashAccountFlow(addOptions = true): void {
    this.store.dispatch([new FlowInitContext(CASH_ACCOUNT_FLOW), new FlowSetCashAccountFlowContext({ addOptions })]);
  }
}

/** The frame in which the steps of a cash account's entry are shown. */
@Component({
  selector: 'tlm-cash-account',
  imports: [FlowComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: '<tlm-flow />',
})
export class CashAccountComponent {
  constructor() {
    inject(CashAccountFacade).initCashAccountFlow();
  }
}
