import { FormGroup } from '@angular/forms';
import { createTextControl, FieldFormControl, FormValidators } from '@app/shared/forms/model';

export type LegacyCashAccountBankForm = ReturnType<typeof createBankForm>;

/** The banner of fields to correct tells the correspondent bank's fields from the bank's by their labels. */
export function createBankForm(view: {
  furtherCreditSectionEnabled: boolean;
  correspondentBankSectionEnabled: boolean;
}) {
  const required = FormValidators.requiredWithAnonymisedValue();
  return new FormGroup(
    {
      swiftId: createTextControl('swiftId', 'bankAccounts.label.SwiftId', required),
      bankName: createTextControl('bankName', 'bankAccounts.label.BankName', required),
      bankCode: createTextControl('bankCode', 'bankAccounts.label.BankCode'),
      ffcToggle: createSwitch('ffcToggle', 'AddFfc', view.furtherCreditSectionEnabled),
      ffcInstitutionalAccountNumber: createTextControl(
        'ffcInstitutionalAccountNumber',
        'bankAccounts.label.InstitutionAccountNumber',
      ),
      ffcInstitutionalAccountName: createTextControl(
        'ffcInstitutionalAccountName',
        'bankAccounts.label.InstitutionAccountName',
      ),
      correspondentBankToggle: createSwitch(
        'correspondentBankToggle',
        'AddCorrespondentBank',
        view.correspondentBankSectionEnabled,
      ),
      correspondentBankSwiftId: createTextControl('correspondentBankSwiftId', 'bankAccount.label.SwiftId'),
      correspondentBankCode: createTextControl('correspondentBankCode', 'bankAccount.label.BankCode'),
      correspondentBankName: createTextControl('correspondentBankName', 'bankAccount.label.BankName'),
      correspondentBankCity: createTextControl('correspondentBankCity', 'bankAccount.label.City'),
      correspondentBankAccountNumber: createTextControl(
        'correspondentBankAccountNumber',
        'bankAccount.label.AccountNumber',
      ),
    },
    { updateOn: 'blur' },
  );
}

/** Without a label, a switch that is not shown gets no earlier entry back. */
function createSwitch(name: string, label: string, isShown: boolean) {
  return new FieldFormControl<boolean>(null, name, isShown ? `bankAccounts.label.${label}` : null, {
    updateOn: 'change',
  });
}
