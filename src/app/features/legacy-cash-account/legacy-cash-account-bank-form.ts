import { FormGroup, type ValidatorFn } from '@angular/forms';
import { FieldFormControl, FormValidators } from '@app/shared/forms/model';

export type LegacyCashAccountBankForm = ReturnType<typeof createBankForm>;

/** The banner of fields to correct tells the correspondent bank's fields from the bank's by their labels. */
export function createBankForm(view: {
  furtherCreditSectionEnabled: boolean;
  correspondentBankSectionEnabled: boolean;
}) {
  const required = FormValidators.requiredWithAnonymisedValue();
  return new FormGroup(
    {
      swiftId: createText('swiftId', 'bankAccounts.label.SwiftId', required),
      bankName: createText('bankName', 'bankAccounts.label.BankName', required),
      bankCode: createText('bankCode', 'bankAccounts.label.BankCode'),
      ffcToggle: createSwitch('ffcToggle', 'AddFfc', view.furtherCreditSectionEnabled),
      ffcInstitutionalAccountNumber: createText(
        'ffcInstitutionalAccountNumber',
        'bankAccounts.label.InstitutionAccountNumber',
      ),
      ffcInstitutionalAccountName: createText(
        'ffcInstitutionalAccountName',
        'bankAccounts.label.InstitutionAccountName',
      ),
      correspondentBankToggle: createSwitch(
        'correspondentBankToggle',
        'AddCorrespondentBank',
        view.correspondentBankSectionEnabled,
      ),
      correspondentBankSwiftId: createText('correspondentBankSwiftId', 'bankAccount.label.SwiftId'),
      correspondentBankCode: createText('correspondentBankCode', 'bankAccount.label.BankCode'),
      correspondentBankName: createText('correspondentBankName', 'bankAccount.label.BankName'),
      correspondentBankCity: createText('correspondentBankCity', 'bankAccount.label.City'),
      correspondentBankAccountNumber: createText('correspondentBankAccountNumber', 'bankAccount.label.AccountNumber'),
    },
    { updateOn: 'blur' },
  );
}

function createText(name: string, label: string, validators: ValidatorFn | null = null) {
  return new FieldFormControl<string>(null, name, label, { updateOn: 'blur', validators });
}

/** Without a label, a switch that is not shown gets no earlier entry back. */
function createSwitch(name: string, label: string, isShown: boolean) {
  return new FieldFormControl<boolean>(null, name, isShown ? `bankAccounts.label.${label}` : null, {
    updateOn: 'change',
  });
}
