import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { FlowFacade } from '@app/interaction/flow/flow.facade';
import { FlowSetFsaFlowContext, FSA_FLOW } from '@app/store/fsa/fsa-flow.state';
import { FlowComponent } from '@app/shared/wizard/flow.component';

/** The frame in which the steps of the German tax allowance are shown. */
@Component({
  selector: 'tlm-fsa',
  imports: [FlowComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: '<tlm-flow />',
})
export class FsaComponent {
  constructor() {
    inject(FlowFacade).start(FSA_FLOW, FlowSetFsaFlowContext);
  }
}
