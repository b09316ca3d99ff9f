import { ChangeDetectionStrategy, Component, effect, inject, input, type OnInit } from '@angular/core';
import { type FormControl, FormGroup, ReactiveFormsModule, Validators } from '@angular/forms';
import { TranslatePipe } from '@ngx-translate/core';
import type { ServerMessage } from '@app/base/types';
import { FlowFacade } from '@app/interaction/flow/flow.facade';
import type { SummarySection } from '@app/store/bank-accounts/summary-section';
import { CheckboxComponent } from '../forms/checkbox/checkbox.component';
import { ChoiceRowComponent } from '../forms/choice/choice-row.component';
import { FieldFormControl, formValidity$ } from '../forms/model';
import { BannerContainerComponent } from '../forms/validation/banner-container.component';
import { StaticBannersComponent } from '../page/messages/static-banners.component';
import { FlowStepComponent } from '../wizard/flow-step.component';
import { SummarySectionsComponent } from './summary-sections.component';

/** What was entered as the server has understood it, to be confirmed and saved. */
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
      <div class="card">
        @if (terms(); as terms) {
          <tlm-choice-row [title]="terms">
            <tlm-checkbox [group]="form" controlName="terms" />
          </tlm-choice-row>
        }
        <tlm-choice-row [title]="confirmation()">
          <tlm-checkbox [class.behind]="terms()" [group]="form" controlName="confirm" />
        </tlm-choice-row>
      </div>
    </ng-template>
  `,
  styles: `
    :host {
      display: contents;
    }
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
export class AccountSummaryStepComponent implements OnInit {
  /** Name of the step. */
  readonly step = input.required<string>();
  /** Translation keys. */
  readonly heading = input.required<string>();
  readonly confirmation = input.required<string>();
  /** What has to be accepted besides. */
  readonly terms = input<string>();
  readonly summary = input.required<{
    details: readonly SummarySection[] | null;
    messages: readonly ServerMessage[] | null;
    twoFaRequired?: boolean | null;
  }>();

  protected readonly form = new FormGroup<Record<string, FormControl>>({ confirm: createBox('confirm') });
  protected readonly isValid$ = formValidity$(this.form);

  constructor() {
    const flowFacade = inject(FlowFacade);
    effect(() => {
      if (this.summary().twoFaRequired) {
        flowFacade.setFlowTwoFaRequired(true, this.step());
      }
    });
  }

  ngOnInit(): void {
    if (this.terms()) {
      this.form.addControl('terms', createBox('terms'));
    }
  }
}

function createBox(name: string) {
  return new FieldFormControl<boolean | ''>('', name, null, { validators: Validators.requiredTrue });
}
