/** The calls of the wizard, and where the store keeps its forms. */
export const BrokerageAccountEndpoint = {
  CONTROLLER: 'bankAccounts',
  LOCATION: 'get',
  DETAILS: 'details',
  BANK_DETAILS: 'bank',
  VERIFY: 'verify',
  TIN: 'tin',
  SUBMIT: 'save',
  LOCATION_FORM: 'brokerageAccount.brokerageAccountLocation.form',
  DETAILS_FORM: 'brokerageAccount.brokerageAccountDetails.form',
  TYPE_FORM: 'brokerageAccount.brokerageAccountDetails.typeForm',
  BROKERAGE_DETAILS_FORM: 'brokerageAccount.brokerageDetails.form',
  TAXPAYER_FORM: 'brokerageAccount.brokerageTaxpayerDetails.form',
} as const;

export const BrokerageCountry = { GERMANY: 'DE', UNITED_STATES: 'US' } as const;
