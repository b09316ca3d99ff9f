import type { LinkArguments } from '@app/interaction/navigation/link-arguments';

export class TavElectionRequestTavElectionIntroduction {
  static readonly type = '[TAV Election] Request TAV Election Introduction';
  constructor(public readonly queryParams: LinkArguments) {}
}

export class TavElectionRequestTavElectionReview {
  static readonly type = '[TAV Election] Request TAV Election Review';
}

export class TavElectionRequestTavElectionInstruments {
  static readonly type = '[TAV Election] Request TAV Election Instruments';
}

export class TavElectionRequestTavElectionPaymentMethods {
  static readonly type = '[TAV Election] Request TAV Election Payment Methods';
}

export class TavElectionSelectTransactionType {
  static readonly type = '[TAV Election] Select Transaction Type';
  constructor(public readonly transactionType: string) {}
}

/** Goes on with the chosen method, or asks for the accounts that it needs. */
export class TavElectionValidateAndSubmitPaymentMethod {
  static readonly type = '[TAV Election] Validate and Submit Payment Method';
}

export class TavElectionRequestTavElectionSummary {
  static readonly type = '[TAV Election] Request TAV Election Summary';
}

export class TavElectionEstimateTaxes {
  static readonly type = '[TAV Election] Estimate Taxes';
}

/** Whether the choice is to be preselected in later elections. */
export class TavElectionSavePreference {
  static readonly type = '[TAV Election] Save Preference';
  constructor(public readonly save: boolean) {}
}

export class TavElectionSubmitTavElection {
  static readonly type = '[TAV Election] Submit TAV Election';
}

export class TavElectionRequestTavElectionConfirmation {
  static readonly type = '[TAV Election] Request TAV Election Confirmation';
}

/** Loads again what a submitted election changes. */
export class TavElectionCompleted {
  static readonly type = '[TAV Election] Completed';
}
