import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { FlowComponent } from '@app/shared/wizard/flow.component';
import { FlowFacade } from '@app/store/flow/flow.facade';
import { FlowSetOrderEntryFlowContext } from '@app/store/order-entry/order-entry-flow.actions';
import { ORDER_ENTRY_FLOW } from '@app/store/order-entry/order-entry-flow.state';

/** The frame in which the steps of an order are shown. */
@Component({
  selector: 'tlm-order-entry',
  imports: [FlowComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: '<tlm-flow />',
})
export class OrderEntryComponent {
  constructor() {
    inject(FlowFacade).start(ORDER_ENTRY_FLOW, FlowSetOrderEntryFlowContext);
  }
}
