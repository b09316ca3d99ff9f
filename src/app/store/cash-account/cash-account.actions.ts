export class CashAccountRequestCashAccountLocation {
  static readonly type = '[Cash Account] Request Cash Account Location';
  constructor(public readonly bankAccountId?: string | null) {}
}
