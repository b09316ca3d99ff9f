import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { FlowFacade } from '@app/interaction/flow/flow.facade';
import { FINAL_FLOW, FlowSetFinalFlowContext } from '@app/store/final/final-flow.state';
import { FlowComponent } from '@app/shared/wizard/flow.component';

/** Holds the page that ends an onboarding. */
@Component({
  selector: 'tlm-final',
  imports: [FlowComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: '<tlm-flow />',
})
export class FinalComponent {
  constructor() {
    inject(FlowFacade).start(FINAL_FLOW, FlowSetFinalFlowContext);
  }
}
