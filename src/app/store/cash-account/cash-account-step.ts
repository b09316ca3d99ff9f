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
