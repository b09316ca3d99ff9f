import { ChangeDetectionStrategy, Component, DestroyRef, inject, input, type OnInit, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { ReactiveFormsModule, Validators } from '@angular/forms';
import { startWith } from 'rxjs';
import { LEGACY_CASH_ACCOUNT_BANK_DETAILS_FORM } from '@app/store/legacy-cash-account/legacy-cash-account-bank-details.state';
import { setValidator } from '@app/shared/bank-accounts/set-validator';
import { InputComponent } from '@app/shared/forms/input/input.component';
import { ToggleComponent } from '@app/shared/forms/toggle/toggle.component';
import { InlineFieldErrorComponent } from '@app/shared/forms/validation/inline-field-error.component';
import type { LegacyCashAccountBankForm } from './legacy-cash-account-bank-form';

/** The account at an institution that credits payments to the participant's own. */
@Component({
  selector: 'tlm-further-credit-info',
  imports: [InlineFieldErrorComponent, InputComponent, ReactiveFormsModule, ToggleComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <div class="field-list" [formGroup]="parentForm()">
      <tlm-toggle name="ffcToggle" label="bankAccounts.label.AddFcc" [path]="formPath" />
      @if (isOn()) {
        @for (field of fields; track field.name) {
          <div>
            <tlm-input [name]="field.name" [label]="field.label" [path]="formPath" />
            <tlm-inline-field-error [control]="parentForm().controls[field.name]" [path]="formPath" />
          </div>
        }
      }
    </div>
  `,
})
export class FurtherCreditInfoComponent implements OnInit {
  readonly parentForm = input.required<LegacyCashAccountBankForm>();

  private readonly destroyRef = inject(DestroyRef);

  protected readonly formPath = LEGACY_CASH_ACCOUNT_BANK_DETAILS_FORM;
  protected readonly isOn = signal(false);
  protected readonly fields = [
    { name: 'ffcInstitutionalAccountNumber', label: 'bankAccounts.label.InstitutionAccountNumber' },
    { name: 'ffcInstitutionalAccountName', label: 'bankAccounts.label.InstitutionAccountName' },
  ] as const;

  ngOnInit(): void {
    const { ffcToggle } = this.parentForm().controls;
    ffcToggle.valueChanges
      .pipe(startWith(ffcToggle.value), takeUntilDestroyed(this.destroyRef))
      .subscribe((isOn) => this.fccToggleControlHandler(isOn === true));
  }

  /** What is hidden asks for nothing; it keeps its text for when the switch is turned on again. */
  private fccToggleControlHandler(isOn: boolean): void {
    const { controls } = this.parentForm();
    this.isOn.set(isOn);
    setValidator(isOn ? Validators.required : null, ...this.fields.map(({ name }) => controls[name]));
  }
}
