/*
 * Hands the shared start page the step it stands for and a list of points worked out from a flag
 * in the store. The flag arrives as a signal, so the points follow it when it changes.
 */
import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import { Store } from '@ngxs/store';
import { LegacyCashAccountNumberState } from '@app/store/legacy-cash-account/legacy-cash-account-number.state';
import { LegacyCashAccountStep } from '@app/store/legacy-cash-account/legacy-cash-account-wizard';
import { AccountStartStepComponent } from '@app/shared/bank-accounts/account-start-step.component';
import { cashStartPoints } from '@app/shared/bank-accounts/cash-start-points';

/** The first page of a cash account's entry. */
@Component({
  selector: 'tlm-legacy-cash-account-start',
  imports: [AccountStartStepComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: '<tlm-account-start-step [step]="step" [points]="points()" />',
})
export class LegacyCashAccountStartComponent {
  private readonly isTwoFaRequired = inject(Store).selectSignal(LegacyCashAccountNumberState.isTwoFaRequired);

  protected readonly step = LegacyCashAccountStep.START;
  /**
   * Computed rather than read once, so a flag that changes while the page is open still reaches
   * the OnPush template.
   */
  protected readonly points = computed(() => cashStartPoints(this.isTwoFaRequired()));
}
