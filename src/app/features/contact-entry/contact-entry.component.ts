import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { FlowFacade } from '@app/interaction/flow/flow.facade';
import { CONTACT_ENTRY_FLOW, FlowSetContactEntryFlowContext } from '@app/store/contact-data/contact-entry-flow.state';
import { FlowComponent } from '@app/shared/wizard/flow.component';

/** Holds the pages on which a contact group is edited. */
@Component({
  selector: 'tlm-contact-entry',
  imports: [FlowComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: '<tlm-flow />',
})
export class ContactEntryComponent {
  constructor() {
    inject(FlowFacade).start(CONTACT_ENTRY_FLOW, FlowSetContactEntryFlowContext);
  }
}
