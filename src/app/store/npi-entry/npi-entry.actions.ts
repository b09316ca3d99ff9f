export class NpiEntryRequestNpiDiscrepancies {
  static readonly type = '[NPI Entry] Request NPI Discrepancies';
}
