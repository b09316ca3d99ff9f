import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import { Store } from '@ngxs/store';
import { AccountEditOutcome } from '@app/base/enums';
import { CashAccountConfirmationState } from '@app/store/cash-account/cash-account-confirmation.state';
import { CashAccountStep } from '@app/store/cash-account/cash-account-wizard';
import { ConfirmationStepComponent } from '@app/shared/wizard/confirmation-step.component';

const titles: Partial<Record<AccountEditOutcome, string>> = {
  [AccountEditOutcome.NEW]: 'bankAccounts.title.AccountConfirmationAdd',
  [AccountEditOutcome.UPDATE]: 'bankAccounts.title.AccountConfirmationModify',
};

/** Tells whether an account was added or changed. */
@Component({
  selector: 'tlm-cash-account-confirmation',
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
export class CashAccountConfirmationComponent {
  private readonly accountStatus = inject(Store).selectSignal(CashAccountConfirmationState.getAccountStatus);

  protected readonly step = CashAccountStep.CONFIRMATION;
  protected readonly title = computed(() => titles[this.accountStatus() ?? AccountEditOutcome.NONE]);
}
