/**
 * Tells PortfolioState to request the portfolios anew, or to switch to another one already loaded.
 */
export class PortfolioSummaryFetch {
  static readonly type = '[Portfolio Summary] Fetch';
}

export class PortfolioSummarySetSelectedPortfolio {
  static readonly type = '[Portfolio Summary] Set Selected Portfolio';
  constructor(public readonly key: string) {}
}
