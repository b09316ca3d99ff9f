/** The steps of the cash account wizard, each also the last part of its page's address. */
export const CashAccountStep = {
  START: 'start',
  ACCOUNT_LOCATION: 'account-location',
  ACCOUNT_DETAILS: 'account-details',
  BANK_DETAILS: 'bank-details',
  BENEFICIARY: 'beneficiary',
  SUMMARY: 'summary',
  CONFIRMATION: 'confirmation',
} as const;

/** The calls of the wizard. */
export const CashAccountEndpoint = {
  CONTROLLER: 'cashAccounts',
  LOCATION: 'paymentOptions',
  DETAILS: 'details',
  BANK_DETAILS: 'bankDetails',
  BENEFICIARY: 'beneficiaryDetails',
  SUMMARY: 'verify',
  SUBMIT: 'save',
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
