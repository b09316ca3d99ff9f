import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import { Store } from '@ngxs/store';
import { BrokerageAccountLocationState } from '@app/store/brokerage-account/brokerage-account-location.state';
import { BrokerageAccountStep } from '@app/store/brokerage-account/brokerage-account-wizard';
import { AccountStartStepComponent, type StartPoint } from '@app/shared/bank-accounts/account-start-step.component';

const toPoint = (name: string, iconName: string): StartPoint => ({
  iconName,
  title: `bankAccounts.title.DepotAccountInitialization${name}`,
  text: `bankAccounts.text.DepotAccountInitialization${name}`,
});
const points = ['Statement', 'BrokerEmail'].map((name) => toPoint(name, 'checkmark-circle-outline'));
const security = toPoint('Security', 'shield-half-outline');

/** The first page of a brokerage account's entry. */
@Component({
  selector: 'tlm-brokerage-account-start',
  imports: [AccountStartStepComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: '<tlm-account-start-step [step]="step" [points]="points()" />',
})
export class BrokerageAccountStartComponent {
  private readonly isTwoFaRequired = inject(Store).selectSignal(BrokerageAccountLocationState.isTwoFaRequired);

  protected readonly step = BrokerageAccountStep.START;
  protected readonly points = computed(() => (this.isTwoFaRequired() ? [...points, security] : points));
}
