import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { FlowComponent } from '@app/shared/wizard/flow.component';
import { FINAL_FLOW, FlowSetFinalFlowContext } from '@app/store/final/final-flow.state';
import { FlowFacade } from '@app/interaction/flow/flow.facade';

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
