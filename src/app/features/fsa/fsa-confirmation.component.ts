import { ChangeDetectionStrategy, Component } from '@angular/core';
import { AccountConfirmationStepComponent } from '@app/shared/bank-accounts/account-confirmation-step.component';
import { FsaStep } from '@app/store/fsa/fsa-step';

/** Tells that the request has been submitted. */
@Component({
  selector: 'tlm-fsa-confirmation',
  imports: [AccountConfirmationStepComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <tlm-account-confirmation-step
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
