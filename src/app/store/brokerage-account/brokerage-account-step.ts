/** The steps of the brokerage account wizard, each also the last part of its page's address. */
export const BrokerageAccountStep = {
  START: 'start',
  ACCOUNT_LOCATION: 'account-location',
  ACCOUNT_TYPE: 'account-type',
  ACCOUNT_DETAILS: 'account-details',
  BROKERAGE_DETAILS: 'brokerage-details',
  TAXPAYER_DETAILS: 'taxpayer-details',
  SUMMARY: 'summary',
  CONFIRMATION: 'confirmation',
} as const;
