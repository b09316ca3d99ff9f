/** The calls of the wizard, and where the store keeps its forms. */
export const LegacyCashAccountEndpoint = {
  CONTROLLER: 'bankAccounts',
  NUMBER: 'get',
  DETAILS: 'details',
  BANK_DETAILS: 'bank',
  BANK_SEARCH: 'bankSearch',
  VERIFY: 'verify',
  SUBMIT: 'save',
  NUMBER_FORM: 'legacyCashAccount.legacyCashAccountNumber.form',
  DETAILS_FORM: 'legacyCashAccount.legacyCashAccountDetails.form',
  BANK_DETAILS_FORM: 'legacyCashAccount.legacyCashAccountBankDetails.form',
} as const;
