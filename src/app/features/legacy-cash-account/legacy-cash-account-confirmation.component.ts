import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import { Store } from '@ngxs/store';
import { AccountEditOutcome } from '@app/base/enums';
import { LegacyCashAccountConfirmationState } from '@app/store/legacy-cash-account/legacy-cash-account-confirmation.state';
import { LegacyCashAccountStep } from '@app/store/legacy-cash-account/legacy-cash-account-wizard';
import { ConfirmationStepComponent } from '@app/shared/wizard/confirmation-step.component';

/** Tells whether an account was added or changed. */
@Component({
  selector: 'tlm-legacy-cash-account-confirmation',
  imports: [ConfirmationStepComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <tlm-confirmation-step
      text="bankAccounts.title.AccountConfirmationDescriptionAdd"
      buttonLabel="bankAccounts.button.Done"
      [step]="step"
      [title]="title()"
    />
  `,
})
export class LegacyCashAccountConfirmationComponent {
  private readonly accountStatus = inject(Store).selectSignal(LegacyCashAccountConfirmationState.getAccountStatus);

  protected readonly step = LegacyCashAccountStep.CONFIRMATION;
  protected readonly title = computed(() =>
    this.accountStatus() === AccountEditOutcome.NEW
      ? 'bankAccounts.title.AccountConfirmationAdd'
      : 'bankAccounts.title.AccountConfirmationModify',
  );
}
