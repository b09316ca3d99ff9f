/** The steps of the identifier wizard, each also a part of its page's address. */
export enum NpiEntryStep {
  INTRODUCTION = 'introduction',
  DOB_DISCREPANCY = 'dob-discrepancy',
  /** One page for each discrepancy, told apart by its place in the list. */
  CITIZENSHIP_DISCREPANCY = 'citizenship-discrepancy',
  PERSONAL_DETAILS = 'personal-details',
  IDENTITY = 'identity',
  CONFIRMATION = 'confirmation',
}

export const NPI_CONTROLLER = 'naturalPersonIdentifier';

export enum NpiEntryEndpoint {
  DISCREPANCIES = 'discrepancies',
  DETAILS = 'details',
  SUMMARY = 'summary',
  SUBMIT = 'submit',
}
