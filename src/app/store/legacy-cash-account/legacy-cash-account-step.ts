/** The steps of the wizard, each also the last part of its page's address. */
export const LegacyCashAccountStep = {
  START: 'start',
  ACCOUNT_NUMBER: 'account-number',
  ACCOUNT_DETAILS: 'account-details',
  BANK_DETAILS: 'bank-details',
  SUMMARY: 'summary',
  CONFIRMATION: 'confirmation',
} as const;
