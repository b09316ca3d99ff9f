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
