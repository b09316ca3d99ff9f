import { ChangeDetectionStrategy, Component, inject, Injectable } from '@angular/core';
import { Store } from '@ngxs/store';
import { FlowComponent } from '@app/shared/wizard/flow.component';
import { FlowInitContext } from '@app/store/flow/flow.actions';
import { FlowSetOrderCancellationFlowContext } from '@app/store/order-cancellation/order-cancellation-flow.actions';
import { ORDER_CANCELLATION_FLOW } from '@app/store/order-cancellation/order-cancellation-flow.state';

@Injectable({ providedIn: 'root' })
export class OrderCancellationFacade {
  private readonly store = inject(Store);

  initOrderCancellationFlow(addOptions = true): void {
    this.store.dispatch([
      new FlowInitContext(ORDER_CANCELLATION_FLOW),
      new FlowSetOrderCancellationFlowContext({ addOptions }),
    ]);
  }
}

/** The frame in which the steps of a cancellation are shown. */
@Component({
  selector: 'tlm-order-cancellation',
  imports: [FlowComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: '<tlm-flow />',
})
export class OrderCancellationComponent {
  constructor() {
    inject(OrderCancellationFacade).initOrderCancellationFlow();
  }
}
