import { ChangeDetectionStrategy, Component, effect, inject, input } from '@angular/core';
import { FormGroup, ReactiveFormsModule, Validators } from '@angular/forms';
import { TranslatePipe } from '@ngx-translate/core';
import type { ServerMessage } from '@app/base/types';
import type { SummarySection } from '@app/store/bank-accounts/summary-section';
import { FlowFacade } from '@app/interaction/flow/flow.facade';
import { CheckboxComponent } from '../forms/checkbox/checkbox.component';
import { ChoiceRowComponent } from '../forms/choice/choice-row.component';
import { FieldFormControl, formValidity$ } from '../forms/model';
import { BannerContainerComponent } from '../forms/validation/banner-container.component';
import { StaticBannersComponent } from '../page/messages/static-banners.component';
import { FlowStepComponent } from '../wizard/flow-step.component';
import { SummarySectionsComponent } from './summary-sections.component';

/** The account as the server has understood it, to be confirmed and saved. */
@Component({
  selector: 'tlm-account-summary-step',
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
    <tlm-flow-step [name]="step()" [canGoOn]="isValid$" [headerTemplate]="header" [bodyTemplate]="body" />
    <ng-template #header>
      <h1 class="T2">{{ heading() | translate }}</h1>
    </ng-template>
    <ng-template #body>
      <tlm-banner-container />
      <tlm-static-banners [messages]="summary().messages" />
      <tlm-summary-sections [sections]="summary().details" />
      <tlm-choice-row class="card" [title]="confirmation()">
        <tlm-checkbox [group]="form" controlName="confirm" />
      </tlm-choice-row>
    </ng-template>
  `,
  styles: `
    :host {
      display: contents;
    }
    .card {
      padding: 6px 20px;
    }
  `,
})
export class AccountSummaryStepComponent {
  /** Name of the step. */
  readonly step = input.required<string>();
  /** Translation keys. */
  readonly heading = input.required<string>();
  readonly confirmation = input.required<string>();
  readonly summary = input.required<{
    details: readonly SummarySection[] | null;
    messages: readonly ServerMessage[] | null;
    twoFaRequired: boolean | null;
  }>();

  protected readonly form = new FormGroup({
    confirm: new FieldFormControl<boolean | ''>('', 'confirm', null, { validators: Validators.requiredTrue }),
  });
  protected readonly isValid$ = formValidity$(this.form);

  constructor() {
    const flowFacade = inject(FlowFacade);
    effect(() => {
      if (this.summary().twoFaRequired) {
        flowFacade.setFlowTwoFaRequired(true, this.step());
      }
    });
  }
}
