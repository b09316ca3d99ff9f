/*
 * Hosts the flow component and starts the order entry flow as soon as it is created.
 */
import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { FlowFacade } from '@app/interaction/flow/flow.facade';
import { FlowSetOrderEntryFlowContext, ORDER_ENTRY_FLOW } from '@app/store/order-entry/order-entry-flow.state';
import { FlowComponent } from '@app/shared/wizard/flow.component';

/** The frame in which the steps of an order are shown. */
@Component({
  selector: 'tlm-order-entry',
  imports: [FlowComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: '<tlm-flow />',
})
export class OrderEntryComponent {
  constructor() {
    // Runs in the constructor because inject needs an injection context, and this also puts the
    // start ahead of the first rendering of the template.
    inject(FlowFacade).start(ORDER_ENTRY_FLOW, FlowSetOrderEntryFlowContext);
  }
}
