/** The steps of the tax allowance wizard, each also the last part of its page's address. */
export const FsaStep = {
  FSA_DETAILS: 'details',
  TAXPAYER_DETAILS: 'taxpayer-details',
  SUMMARY: 'summary',
  CONFIRMATION: 'confirmation',
} as const;

/** The calls of the German tax allowance. */
export const GermanTaxEndpoint = {
  CONTROLLER: 'germanTax',
  GET: 'get',
  FSA: 'fsa',
  TIN: 'tin',
  VERIFY: 'verify',
  SUBMIT: 'save',
} as const;

/** The employer's legal entity whose participants may ask for the allowance. */
export const FsaLegalEntity = { GERMANY: 'KOR_Germany' } as const;
