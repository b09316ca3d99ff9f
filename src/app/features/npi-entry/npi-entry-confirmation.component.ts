import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { Store } from '@ngxs/store';
import { NpiEntrySummaryState } from '@app/store/npi-entry/npi-entry-summary.state';
import { NpiEntryStep } from '@app/store/npi-entry/npi-entry-wizard';
import { ConfirmationStepComponent } from '@app/shared/wizard/confirmation-step.component';

/** Tells that the identifier has arrived, with what the server says about it. */
@Component({
  selector: 'tlm-npi-entry-confirmation',
  imports: [ConfirmationStepComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <tlm-confirmation-step
      title="naturalPersonIdentifier.title.ConfirmationHeadingModify"
      text="naturalPersonIdentifier.title.ConfirmationMsgEdit"
      buttonLabel="naturalPersonIdentifier.button.Close"
      [step]="step"
      [messages]="messages()"
    />
  `,
})
export class NpiEntryConfirmationComponent {
  protected readonly step = NpiEntryStep.CONFIRMATION;
  protected readonly messages = inject(Store).selectSignal(NpiEntrySummaryState.getMessages);
}
