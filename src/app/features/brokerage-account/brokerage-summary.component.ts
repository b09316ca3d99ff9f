import { ChangeDetectionStrategy, Component, effect, inject, Injectable } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { FormGroup, ReactiveFormsModule, Validators } from '@angular/forms';
import { TranslatePipe } from '@ngx-translate/core';
import { createModelSelector, Store } from '@ngxs/store';
import { SummarySectionsComponent } from '@app/shared/bank-accounts/summary-sections.component';
import { CheckboxComponent } from '@app/shared/forms/checkbox/checkbox.component';
import { ChoiceRowComponent } from '@app/shared/forms/choice/choice-row.component';
import { FieldFormControl, formValidity$ } from '@app/shared/forms/model';
import { BannerContainerComponent } from '@app/shared/forms/validation/banner-container.component';
import { StaticBannersComponent } from '@app/shared/page/messages/static-banners.component';
import { FlowStepComponent } from '@app/shared/wizard/flow-step.component';
import { BrokerageAccountStep } from '@app/store/brokerage-account/brokerage-account-step';
import { BrokerageAccountSummaryState as State } from '@app/store/brokerage-account/brokerage-account-summary.state';
import { FlowFacade } from '@app/ui/flow/flow.facade';
import { FlowAction } from '@app/ui/flow/flow.types';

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

/** The account as the server has understood it, to be confirmed and saved. */
@Component({
  selector: 'tlm-brokerage-summary',
  imports: [
    BannerContainerComponent,
    CheckboxComponent,
    ChoiceRowComponent,
    FlowStepComponent,
    ReactiveFormsModule,
    StaticBannersComponent,
    SummarySectionsComponent,
    TranslatePipe,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <tlm-flow-step [name]="step" [headerTemplate]="header" [bodyTemplate]="body" />
    <ng-template #header>
      <h1 class="T2">{{ 'bankAccounts.title.BrokerageSummary' | translate }}</h1>
    </ng-template>
    <ng-template #body>
      @let view = viewState();
      <tlm-banner-container />
      <tlm-static-banners [messages]="view.messages" />
      <tlm-summary-sections [sections]="view.details" />
      <tlm-choice-row title="bankAccounts.text.ConfirmBrokerageAccountSubmission">
        <tlm-checkbox [group]="form" controlName="confirm" />
      </tlm-choice-row>
    </ng-template>
  `,
})
export class BrokerageSummaryComponent {
  protected readonly step = BrokerageAccountStep.SUMMARY;
  protected readonly viewState = toSignal(inject(BrokerageSummaryFacade).viewState$, { requireSync: true });
  protected readonly form = new FormGroup({
    confirm: new FieldFormControl<boolean | ''>('', 'confirm', null, { validators: Validators.requiredTrue }),
  });

  constructor() {
    const flowFacade = inject(FlowFacade);
    flowFacade.bindFlowActionState(FlowAction.MAIN, formValidity$(this.form), this.step);
    effect(() => {
      if (this.viewState().twoFaRequired) {
        flowFacade.setFlowTwoFaRequired(true, this.step);
      }
    });
  }
}
