/** The calls of the wizard, and where the store keeps its one form of fixed fields. */
export const CashAccountEndpoint = {
  CONTROLLER: 'cashAccounts',
  LOCATION: 'paymentOptions',
  DETAILS: 'details',
  BANK_DETAILS: 'bankDetails',
  BENEFICIARY: 'beneficiaryDetails',
  SUMMARY: 'verify',
  SUBMIT: 'save',
  LOCATION_FORM: 'cashAccount.location.form',
} as const;

/** The groups in which the server sends the fields of a form. */
export const CashAccountFieldGroup = {
  ACCOUNT_NUMBERS: 'ACCOUNTNUMBERS',
  BANK_CODES: 'BANKCODES',
  OTHERS: 'OTHERS',
  FURTHER_CREDIT_ACCOUNT: 'FURTHERCREDITACCOUNT',
  CORRESPONDENT_BANK: 'CORRESPONDENTBANK',
  READONLY_ACCOUNT_NUMBERS: 'READONLYACCOUNTNUMBERS',
  BANK_DETAILS: 'BANKDETAILS',
  READONLY_OTHERS: 'READONLYOTHERS',
  BENEFICIARY_DETAILS: 'BENEFICIARYDETAILS',
} as const;
