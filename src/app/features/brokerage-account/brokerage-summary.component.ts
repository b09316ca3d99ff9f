import { ChangeDetectionStrategy, Component, inject, Injectable } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { createModelSelector, Store } from '@ngxs/store';
import { BrokerageAccountSummaryState as State } from '@app/store/brokerage-account/brokerage-account-summary.state';
import { BrokerageAccountStep } from '@app/store/brokerage-account/brokerage-account-wizard';
import { AccountSummaryStepComponent } from '@app/shared/bank-accounts/account-summary-step.component';

const getViewState = createModelSelector({
  twoFaRequired: State.getBrokerageAccountSummaryTwoFaRequired,
  details: State.getSummaryDetails,
  messages: State.getMessages,
});

@Injectable({ providedIn: 'root' })
export class BrokerageSummaryFacade {
  private readonly store = inject(Store);

  readonly viewState$ = this.store.select(getViewState);
}

/** The last page before a brokerage account is saved. */
@Component({
  selector: 'tlm-brokerage-summary',
  imports: [AccountSummaryStepComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <tlm-account-summary-step
      heading="bankAccounts.title.BrokerageSummary"
      confirmation="bankAccounts.text.ConfirmBrokerageAccountSubmission"
      [step]="step"
      [summary]="viewState()"
    />
  `,
})
export class BrokerageSummaryComponent {
  protected readonly step = BrokerageAccountStep.SUMMARY;
  protected readonly viewState = toSignal(inject(BrokerageSummaryFacade).viewState$, { requireSync: true });
}
