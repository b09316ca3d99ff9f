import { ChangeDetectionStrategy, Component, inject, Injectable } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { createModelSelector, Store } from '@ngxs/store';
import { FsaSummaryState } from '@app/store/fsa/fsa-summary.state';
import { FsaStep } from '@app/store/fsa/fsa-wizard';
import { AccountSummaryStepComponent } from '@app/shared/bank-accounts/account-summary-step.component';

const getViewState = createModelSelector({
  details: FsaSummaryState.getFsaDetails,
  messages: FsaSummaryState.getMessages,
});

@Injectable({ providedIn: 'root' })
export class FsaSummaryFacade {
  private readonly store = inject(Store);

  readonly viewState$ = this.store.select(getViewState);
}

/** The last page before a tax allowance is requested. */
@Component({
  selector: 'tlm-fsa-summary',
  imports: [AccountSummaryStepComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <tlm-account-summary-step
      heading="germanTax.title.FSASummary"
      terms="germanTax.text.AgreeTermsAndConditions"
      confirmation="germanTax.text.ConfirmFSADetails"
      [step]="step"
      [summary]="viewState()"
    />
  `,
})
export class FsaSummaryComponent {
  protected readonly step = FsaStep.SUMMARY;
  protected readonly viewState = toSignal(inject(FsaSummaryFacade).viewState$, { requireSync: true });
}
