export class LegacyCashAccountRequestLegacyCashAccountNumber {
  static readonly type = '[Legacy Cash Account] Request Legacy Cash Account Number';
  constructor(public readonly cashAccountId?: string | null) {}
}
