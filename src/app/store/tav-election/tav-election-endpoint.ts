/** The services of the election, and where the store keeps its forms. */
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
  REVIEW_FORM: 'tavElection.review.form',
  SUMMARY_FORM: 'tavElection.summary.form',
} as const;
