import { ChangeDetectionStrategy, Component, inject, Injectable } from '@angular/core';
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
import { FsaStep } from '@app/store/fsa/fsa-step';
import { FsaSummaryState } from '@app/store/fsa/fsa-summary.state';

const getViewState = createModelSelector({
  details: FsaSummaryState.getFsaDetails,
  messages: FsaSummaryState.getMessages,
});

@Injectable({ providedIn: 'root' })
export class FsaSummaryFacade {
  private readonly store = inject(Store);

  readonly viewState$ = this.store.select(getViewState);
}

/** The request as the server has understood it, to be confirmed and submitted. */
@Component({
  selector: 'tlm-fsa-summary',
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
    <tlm-flow-step [name]="step" [canGoOn]="isValid$" [headerTemplate]="header" [bodyTemplate]="body" />
    <ng-template #header>
      <h1 class="T2">{{ 'germanTax.title.FSASummary' | translate }}</h1>
    </ng-template>
    <ng-template #body>
      @let view = viewState();
      <tlm-banner-container [formGroup]="summaryForm" />
      <tlm-static-banners [messages]="view.messages" />
      <tlm-summary-sections [sections]="view.details" />
      <div class="card">
        <tlm-choice-row title="germanTax.text.AgreeTermsAndConditions">
          <tlm-checkbox [group]="summaryForm" controlName="terms" />
        </tlm-choice-row>
        <tlm-choice-row title="germanTax.text.ConfirmFSADetails">
          <tlm-checkbox class="behind" [group]="summaryForm" controlName="confirm" />
        </tlm-choice-row>
      </div>
    </ng-template>
  `,
  styles: `
    .card {
      padding-inline: 20px;
    }
    tlm-choice-row {
      padding-block: 6px;
    }
    tlm-choice-row + tlm-choice-row {
      border-block-start: 0.5px solid rgba(18, 38, 58, 0.16);
    }
    .behind {
      order: 1;
    }
  `,
})
export class FsaSummaryComponent {
  protected readonly step = FsaStep.SUMMARY;
  protected readonly viewState = toSignal(inject(FsaSummaryFacade).viewState$, { requireSync: true });
  protected readonly summaryForm = new FormGroup({ terms: createBox('terms'), confirm: createBox('confirm') });
  protected readonly isValid$ = formValidity$(this.summaryForm);
}

function createBox(name: string) {
  return new FieldFormControl<boolean | ''>('', name, null, { validators: Validators.requiredTrue });
}
