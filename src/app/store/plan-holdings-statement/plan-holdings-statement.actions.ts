export class PhsSubmitPlanHoldingsStatementForm {
  static readonly type = '[PHS] Submit Plan Holdings Statement Form';
}

export class PhsResetPlanHoldingsStatementForm {
  static readonly type = '[PHS] Reset Plan Holdings Statement Form';
}
