/*
 * Starts the cancellation flow as soon as the component is built and renders the shared flow
 * element. The constructor runs before the template is created, so the start call has been made by
 * the time that element appears.
 */
import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { FlowFacade } from '@app/interaction/flow/flow.facade';
import {
  FlowSetOrderCancellationFlowContext,
  ORDER_CANCELLATION_FLOW,
} from '@app/store/order-cancellation/order-cancellation-flow.state';
import { FlowComponent } from '@app/shared/wizard/flow.component';

/** The frame in which the steps of a cancellation are shown. */
@Component({
  selector: 'tlm-order-cancellation',
  imports: [FlowComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: '<tlm-flow />',
})
export class OrderCancellationComponent {
  constructor() {
    inject(FlowFacade).start(ORDER_CANCELLATION_FLOW, FlowSetOrderCancellationFlowContext);
  }
}
