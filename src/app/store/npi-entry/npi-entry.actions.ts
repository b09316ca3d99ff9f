/*
 * Actions for the data side of the wizard: asking for the discrepancies, answering them, loading
 * the pages and sending the result. The load actions and the submission request are resolver
 * actions of steps, while the select actions bring an answer.
 */
import type { DiscrepancyOption, UserNpiRequest } from './npi-entry';

/**
 * Also empties the identity state, so rows entered before are gone after it.
 */
export class NpiEntryRequestNpiDiscrepancies {
  static readonly type = '[NPI Entry] Request NPI Discrepancies';
}

export class NpiEntrySelectDobDiscrepancyOption {
  static readonly type = '[NPI Entry] Select DOB Discrepancy Option';
  constructor(public readonly option: DiscrepancyOption) {}
}

export class NpiEntrySelectCitizenshipDiscrepancyOption {
  static readonly type = '[NPI Entry] Select Citizenship Discrepancy Option';
  constructor(
    public readonly option: DiscrepancyOption,
    public readonly index: number,
  ) {}
}

export class NpiEntrySubmitNpiDiscrepancies {
  static readonly type = '[NPI Entry] Submit NPI Discrepancies';
}

export class NpiEntryLoadPersonalDetails {
  static readonly type = '[NPI Entry] Load Personal Details';
}

export class NpiEntryResetPersonalDetailsForm {
  static readonly type = '[NPI Entry] Reset Personal Details Form';
}

export class NpiEntryLoadIdentity {
  static readonly type = '[NPI Entry] Load Identity';
}

export class NpiEntryRequestNpiEntrySubmission {
  static readonly type = '[NPI Entry] Request NPI Entry Submission';
}

/**
 * Carries the finished request, so that its handler sends exactly what was checked instead of
 * building it again.
 */
export class NpiEntrySubmitNpiEntry {
  static readonly type = '[NPI Entry] Submit NPI Entry';
  constructor(public readonly request: UserNpiRequest) {}
}

export class NpiEntryCompleted {
  static readonly type = '[NPI Entry] Completed';
}
