import { ChangeDetectionStrategy, Component } from '@angular/core';
import { FsaStep } from '@app/store/fsa/fsa-wizard';
import { ConfirmationStepComponent } from '@app/shared/wizard/confirmation-step.component';

/** Tells that the request has been submitted. */
@Component({
  selector: 'tlm-fsa-confirmation',
  imports: [ConfirmationStepComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <tlm-confirmation-step
      title="germanTax.title.FSAConfirmation"
      text="germanTax.text.FSAConfirmation"
      buttonLabel="global.button.Done"
      [step]="step"
    />
  `,
})
export class FsaConfirmationComponent {
  protected readonly step = FsaStep.CONFIRMATION;
}
