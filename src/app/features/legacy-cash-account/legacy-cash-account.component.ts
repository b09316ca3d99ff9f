import { ChangeDetectionStrategy, Component, inject, Injectable } from '@angular/core';
import { Store } from '@ngxs/store';
import { FlowComponent } from '@app/shared/wizard/flow.component';
import { FlowInitContext } from '@app/store/flow/flow.actions';
import { FlowSetLegacyCashAccountFlowContext } from '@app/store/legacy-cash-account/legacy-cash-account-flow.actions';
import { LEGACY_CASH_ACCOUNT_FLOW } from '@app/store/legacy-cash-account/legacy-cash-account-flow.state';

@Injectable({ providedIn: 'root' })
export class LegacyCashAccountFacade {
  private readonly store = inject(Store);

  initLegacyCashAccountFlow(addOptions = true): void {
    this.store.dispatch([
      new FlowInitContext(LEGACY_CASH_ACCOUNT_FLOW),
      new FlowSetLegacyCashAccountFlowContext({ addOptions }),
    ]);
  }
}

/** The frame in which the steps of a cash account's entry are shown. */
@Component({
  selector: 'tlm-legacy-cash-account',
  imports: [FlowComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: '<tlm-flow />',
})
export class LegacyCashAccountComponent {
  constructor() {
    inject(LegacyCashAccountFacade).initLegacyCashAccountFlow();
  }
}
