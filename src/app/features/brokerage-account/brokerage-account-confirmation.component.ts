import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import { Store } from '@ngxs/store';
import { BankAccountStatus } from '@app/base/enums';
import { BrokerageAccountLocationState } from '@app/store/brokerage-account/brokerage-account-location.state';
import { BrokerageAccountStep } from '@app/store/brokerage-account/brokerage-account-wizard';
import { ConfirmationStepComponent } from '@app/shared/wizard/confirmation-step.component';

/** Tells whether an account was added or changed. */
@Component({
  selector: 'tlm-brokerage-account-confirmation',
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
export class BrokerageAccountConfirmationComponent {
  private readonly status = inject(Store).selectSignal(BrokerageAccountLocationState.getBankAccountStatus);

  protected readonly step = BrokerageAccountStep.CONFIRMATION;
  protected readonly title = computed(() =>
    this.status() === BankAccountStatus.NEW
      ? 'bankAccounts.title.BrokerageAccountConfirmationAdd'
      : 'bankAccounts.title.BrokerageAccountConfirmationModify',
  );
}
