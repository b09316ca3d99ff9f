import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { FlowFacade } from '@app/interaction/flow/flow.facade';
import { FlowSetNpiEntryFlowContext, NPI_ENTRY_FLOW } from '@app/store/npi-entry/npi-entry-flow.state';
import { FlowComponent } from '@app/shared/wizard/flow.component';

/** Holds the pages of the identifier wizard. */
@Component({
  selector: 'tlm-npi-entry',
  imports: [FlowComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: '<tlm-flow />',
})
export class NpiEntryComponent {
  constructor() {
    inject(FlowFacade).start(NPI_ENTRY_FLOW, FlowSetNpiEntryFlowContext);
  }
}
