/*
 * Starts the election's flow as soon as its frame is created; the flow component in the template
 * is all that it draws.
 */
import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { FlowFacade } from '@app/interaction/flow/flow.facade';
import { FlowSetTavElectionFlowContext, TAV_ELECTION_FLOW } from '@app/store/tav-election/tav-election-flow.state';
import { FlowComponent } from '@app/shared/wizard/flow.component';

/** The frame in which the steps of an election are shown. */
@Component({
  selector: 'tlm-tav-election',
  imports: [FlowComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: '<tlm-flow />',
})
export class TavElectionComponent {
  constructor() {
    // Called while the component is being constructed, since inject() works only in an injection
    // context.
    inject(FlowFacade).start(TAV_ELECTION_FLOW, FlowSetTavElectionFlowContext);
  }
}
