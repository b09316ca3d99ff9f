/** The calls of the German tax allowance, and where the store keeps its forms. */
export const GermanTaxEndpoint = {
  CONTROLLER: 'germanTax',
  GET: 'get',
  FSA: 'fsa',
  TIN: 'tin',
  VERIFY: 'verify',
  SUBMIT: 'save',
  DETAILS_FORM: 'fsa.fsaDetails.form',
  TAXPAYER_FORM: 'fsa.fsaTaxpayerDetails.form',
} as const;

/** The employer's legal entity whose participants may ask for the allowance. */
export const FsaLegalEntity = { GERMANY: 'KOR_Germany' } as const;
