/*
 * Joins three store selectors into one view model and shows it in the shared summary page, along
 * with the wizard's step. The root-provided facade holds the stream, and the component turns it
 * into a signal for its template.
 */
import { ChangeDetectionStrategy, Component, inject, Injectable } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { createModelSelector, Store } from '@ngxs/store';
import { LegacyCashAccountSummaryState as State } from '@app/store/legacy-cash-account/legacy-cash-account-summary.state';
import { LegacyCashAccountStep } from '@app/store/legacy-cash-account/legacy-cash-account-wizard';
import { AccountSummaryStepComponent } from '@app/shared/bank-accounts/account-summary-step.component';

/**
 * The keys become the properties of the object that the summary page receives, so renaming one
 * changes that page's input.
 */
const getViewState = createModelSelector({
  twoFaRequired: State.getTwoFaRequired,
  details: State.getDetails,
  messages: State.getMessages,
});

@Injectable({ providedIn: 'root' })
export class LegacyCashAccountSummaryFacade {
  private readonly store = inject(Store);

  readonly viewState$ = this.store.select(getViewState);
}

/** The last page before a bank account is saved in the older wizard. */
@Component({
  selector: 'tlm-legacy-cash-account-summary',
  imports: [AccountSummaryStepComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <tlm-account-summary-step
      heading="bankAccounts.title.Summary"
      confirmation="bankAccounts.text.ConfirmBeneficiaryAccountSubmission"
      [step]="step"
      [summary]="viewState()"
    />
  `,
})
export class LegacyCashAccountSummaryComponent {
  protected readonly step = LegacyCashAccountStep.SUMMARY;
  /**
   * requireSync holds because a store select emits its current value on subscription. A delay
   * added to the stream would make toSignal throw while the component is being created.
   */
  protected readonly viewState = toSignal(inject(LegacyCashAccountSummaryFacade).viewState$, { requireSync: true });
}
