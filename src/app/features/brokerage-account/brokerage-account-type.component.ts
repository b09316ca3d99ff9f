import { ChangeDetectionStrategy, Component } from '@angular/core';
import { FormGroup, ReactiveFormsModule } from '@angular/forms';
import { TranslatePipe } from '@ngx-translate/core';
import { BROKERAGE_ACCOUNT_TYPE_FORM } from '@app/store/brokerage-account/brokerage-account-details.state';
import { BrokerageAccountStep } from '@app/store/brokerage-account/brokerage-account-wizard';
import { StoreFormDirective } from '@app/shared/forms/binding/store-form.directive';
import { ChoiceRowComponent } from '@app/shared/forms/choice/choice-row.component';
import { FieldFormControl } from '@app/shared/forms/model';
import { RadioComponent } from '@app/shared/forms/radio/radio.component';
import { FlowStepComponent } from '@app/shared/wizard/flow-step.component';

/** Whether the account is held together with a spouse. */
@Component({
  selector: 'tlm-brokerage-account-type',
  imports: [
    ChoiceRowComponent,
    FlowStepComponent,
    RadioComponent,
    ReactiveFormsModule,
    StoreFormDirective,
    TranslatePipe,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <tlm-flow-step [name]="step" [headerTemplate]="header" [bodyTemplate]="body" />
    <ng-template #header>
      <h1 class="T2">{{ 'bankAccounts.title.AccountTypeDescription' | translate }}</h1>
    </ng-template>
    <ng-template #body>
      <form class="card" action="." [formGroup]="form" [tlmStoreForm]="formPath">
        <tlm-choice-row title="bankAccounts.label.PersonalAccount" subtitle="bankAccounts.label.SoleOwnerOfAccount">
          <tlm-radio
            name="joint"
            [value]="false"
            [checked]="form.controls.joint.value !== true"
            (tlmChange)="setJointAccount(false)"
          />
        </tlm-choice-row>
        <tlm-choice-row title="bankAccounts.label.JointBrokerageAccount" subtitle="bankAccounts.label.AccountShared">
          <tlm-radio
            name="joint"
            [value]="true"
            [checked]="form.controls.joint.value === true"
            (tlmChange)="setJointAccount(true)"
          />
        </tlm-choice-row>
      </form>
    </ng-template>
  `,
  styles: `
    form {
      padding: 4px 20px;
    }
    tlm-choice-row + tlm-choice-row {
      border-block-start: 0.5px solid rgba(18, 38, 58, 0.16);
    }
  `,
})
export class BrokerageAccountTypeComponent {
  protected readonly step = BrokerageAccountStep.ACCOUNT_TYPE;
  protected readonly formPath = BROKERAGE_ACCOUNT_TYPE_FORM;
  protected readonly form = new FormGroup({ joint: new FieldFormControl<boolean>(null, 'joint') });

  protected setJointAccount(joint: boolean): void {
    this.form.controls.joint.setValue(joint);
  }
}
