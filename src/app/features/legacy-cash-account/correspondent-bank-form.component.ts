import { ChangeDetectionStrategy, Component, DestroyRef, inject, input, type OnInit, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { ReactiveFormsModule, Validators } from '@angular/forms';
import { startWith } from 'rxjs';
import type { AnonymizableOfString } from '@app/base/types';
import { LEGACY_CASH_ACCOUNT_BANK_DETAILS_FORM } from '@app/store/legacy-cash-account/legacy-cash-account-bank-details.state';
import { maskedText } from '@app/shared/bank-accounts/masked-text';
import { setValidator } from '@app/shared/bank-accounts/set-validator';
import { InputComponent } from '@app/shared/forms/input/input.component';
import { FormValidators } from '@app/shared/forms/model';
import { ToggleComponent } from '@app/shared/forms/toggle/toggle.component';
import { InlineFieldErrorComponent } from '@app/shared/forms/validation/inline-field-error.component';
import type { LegacyCashAccountBankForm } from './legacy-cash-account-bank-form';

/** The bank through which the participant's bank receives payments. */
@Component({
  selector: 'tlm-correspondent-bank-form',
  imports: [InlineFieldErrorComponent, InputComponent, ReactiveFormsModule, ToggleComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @let controls = correspondentBankForm().controls;
    <div class="field-list" [formGroup]="correspondentBankForm()">
      <tlm-toggle name="correspondentBankToggle" label="bankAccounts.label.AddCorrespondentBank" [path]="formPath" />
      @if (isOn()) {
        @for (field of fields; track field.name) {
          <div>
            <tlm-input [name]="field.name" [label]="field.label" [path]="formPath" />
            <tlm-inline-field-error [control]="controls[field.name]" [path]="formPath" />
          </div>
        }
        <div>
          <tlm-input
            name="correspondentBankAccountNumber"
            label="bankAccounts.label.AccountNumber"
            [displayValue]="maskedText(controls.correspondentBankAccountNumber, accountNumber())"
            [path]="formPath"
          />
          <tlm-inline-field-error [control]="controls.correspondentBankAccountNumber" [path]="formPath" />
        </div>
      }
    </div>
  `,
})
export class CorrespondentBankFormComponent implements OnInit {
  readonly correspondentBankForm = input.required<LegacyCashAccountBankForm>();
  /** The stored one, masked. */
  readonly accountNumber = input<AnonymizableOfString | null>();

  private readonly destroyRef = inject(DestroyRef);

  protected readonly formPath = LEGACY_CASH_ACCOUNT_BANK_DETAILS_FORM;
  protected readonly maskedText = maskedText;
  protected readonly isOn = signal(false);
  protected readonly fields = [
    { name: 'correspondentBankSwiftId', label: 'bankAccounts.label.SwiftId' },
    { name: 'correspondentBankCode', label: 'bankAccounts.label.BankCode' },
    { name: 'correspondentBankName', label: 'bankAccounts.label.BankName' },
    { name: 'correspondentBankCity', label: 'bankAccounts.label.BankCity' },
  ] as const;

  ngOnInit(): void {
    const { correspondentBankToggle } = this.correspondentBankForm().controls;
    correspondentBankToggle.valueChanges
      .pipe(startWith(correspondentBankToggle.value), takeUntilDestroyed(this.destroyRef))
      .subscribe((isOn) => this.setCorrespondentBankDetailsValidation(isOn === true));
  }

  private setCorrespondentBankDetailsValidation(isOn: boolean): void {
    const { controls } = this.correspondentBankForm();
    this.isOn.set(isOn);
    setValidator(isOn ? Validators.required : null, ...this.fields.map(({ name }) => controls[name]));
    setValidator(isOn ? FormValidators.requiredWithAnonymisedValue() : null, controls.correspondentBankAccountNumber);
  }
}
