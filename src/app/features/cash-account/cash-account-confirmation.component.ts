import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import { Store } from '@ngxs/store';
import { AccountEditOutcome } from '@app/base/enums';
import { AccountConfirmationStepComponent } from '@app/shared/bank-accounts/account-confirmation-step.component';
import { CashAccountConfirmationState } from '@app/store/cash-account/cash-account-confirmation.state';
import { CashAccountStep } from '@app/store/cash-account/cash-account-step';

const titles: Partial<Record<AccountEditOutcome, string>> = {
  [AccountEditOutcome.NEW]: 'bankAccounts.title.AccountConfirmationAdd',
  [AccountEditOutcome.UPDATE]: 'bankAccounts.title.AccountConfirmationModify',
};

/** Tells whether an account was added or changed. */
@Component({
  selector: 'tlm-cash-account-confirmation',
  imports: [AccountConfirmationStepComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: '<tlm-account-confirmation-step [step]="step" [title]="title()" />',
})
export class CashAccountConfirmationComponent {
  private readonly accountStatus = inject(Store).selectSignal(CashAccountConfirmationState.getAccountStatus);

  protected readonly step = CashAccountStep.CONFIRMATION;
  protected readonly title = computed(() => titles[this.accountStatus() ?? AccountEditOutcome.NONE]);
}
