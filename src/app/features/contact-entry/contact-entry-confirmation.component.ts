import { ChangeDetectionStrategy, Component } from '@angular/core';
import { ContactEntryStep } from '@app/store/contact-data/contact-entry-step';
import { ConfirmationStepComponent } from '@app/shared/wizard/confirmation-step.component';

/** Tells that the contact details are saved. */
@Component({
  selector: 'tlm-contact-entry-confirmation',
  imports: [ConfirmationStepComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <tlm-confirmation-step
      title="personalData.title.ContactChangeConfirmation"
      buttonLabel="personalData.button.Close"
      [step]="step"
    />
  `,
})
export class ContactEntryConfirmationComponent {
  protected readonly step = ContactEntryStep.CONFIRMATION;
}
