import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import { Store } from '@ngxs/store';
import { CashAccountLocationState } from '@app/store/cash-account/cash-account-location.state';
import { CashAccountStep } from '@app/store/cash-account/cash-account-wizard';
import { AccountStartStepComponent } from '@app/shared/bank-accounts/account-start-step.component';
import { cashStartPoints } from '@app/shared/bank-accounts/cash-start-points';

/** The first page of a cash account's entry. */
@Component({
  selector: 'tlm-cash-account-start',
  imports: [AccountStartStepComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: '<tlm-account-start-step [step]="step" [points]="points()" />',
})
export class CashAccountStartComponent {
  private readonly isTwoFaRequired = inject(Store).selectSignal(CashAccountLocationState.isTwoFaRequired);

  protected readonly step = CashAccountStep.START;
  protected readonly points = computed(() => cashStartPoints(this.isTwoFaRequired()));
}
