/** The steps of the election by the last part of their address. */
export enum TavElectionStep {
  START = 'start',
  INTRODUCTION = 'introduction',
  REVIEW = 'review',
  INSTRUMENT = 'instrument',
  PAYMENT_METHOD = 'payment-method',
  SUMMARY = 'summary',
  CONFIRMATION = 'confirmation',
}

/** The calls of the election. */
export const TavElectionEndpoint = {
  CONTROLLER: 'tavElections',
  INTRODUCTION: 'introduction',
  REVIEW: 'review',
  INSTRUMENTS: 'instruments',
  PAYMENT_METHODS: 'payments',
  SUMMARY: 'summary',
  ESTIMATES: 'estimates',
  SUBMIT: 'submit',
  CONFIRMATION: 'confirmation',
} as const;
