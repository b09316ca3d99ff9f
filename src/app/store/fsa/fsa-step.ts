/** The steps of the wizard, each also the last part of its page's address. */
export const FsaStep = {
  FSA_DETAILS: 'details',
  TAXPAYER_DETAILS: 'taxpayer-details',
  SUMMARY: 'summary',
  CONFIRMATION: 'confirmation',
} as const;
