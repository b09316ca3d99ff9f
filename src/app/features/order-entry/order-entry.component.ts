import { ChangeDetectionStrategy, Component, inject, Injectable } from '@angular/core';
import { Store } from '@ngxs/store';
import { FlowComponent } from '@app/shared/wizard/flow.component';
import { FlowInitContext } from '@app/store/flow/flow.actions';
import { FlowSetOrderEntryFlowContext } from '@app/store/order-entry/order-entry-flow.actions';
import { ORDER_ENTRY_FLOW } from '@app/store/order-entry/order-entry-flow.state';

@Injectable({ providedIn: 'root' })
export class OrderEntryFacade {
  private readonly store = inject(Store);

  initOrderEntryFlow(addOptions = true): void {
    this.store.dispatch([new FlowInitContext(ORDER_ENTRY_FLOW), new FlowSetOrderEntryFlowContext({ addOptions })]);
  }
}

/** The frame in which the steps of an order are shown. */
@Component({
  selector: 'tlm-order-entry',
  imports: [FlowComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: '<tlm-flow />',
})
export class OrderEntryComponent {
  constructor() {
    inject(OrderEntryFacade).initOrderEntryFlow();
  }
}
