export const OrderCancellationStep = { AGREEMENT: 'agreement', CONFIRMATION: 'confirmation' } as const;

export const OrderCancellationEndpoint = {
  CONTROLLER: 'orderCancellation',
  DETAILS: 'details',
  AGREEMENT: 'agreement',
  SUBMIT: 'submit',
  /** The field of the agreement by which the participant accepts it. */
  ACCEPT_FORM_CONDITIONS: 'ACCEPT_FORM_CONDITIONS',
} as const;
