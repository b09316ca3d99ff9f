/** What the employer and the platform let a participant do with the holdings. */
export interface TradingRules {
  /**
   * How the quantity of an order is entered: only everything, a total, by kind of award, or award by award, with the kinds
   * added up or not.
   */
  quantity: 'whole' | 'total' | 'by-kind' | 'free-in-kinds' | 'free';
  allowsLimits: boolean;
  hasSeveralExchanges: boolean;
  /** Orders need the employer's approval first. */
  approval: 'not-needed' | 'needed' | 'requested';
  /** The company has something to be read before an order. */
  hasNotice: boolean;
  /** A large order is to be confirmed once more. */
  asksAboutLargeOrders: boolean;
  /** Who can't add an account is not asked for one. */
  allowsNewAccounts: boolean;
}

export const usualTradingRules: TradingRules = {
  quantity: 'free',
  allowsLimits: true,
  hasSeveralExchanges: true,
  approval: 'not-needed',
  hasNotice: false,
  asksAboutLargeOrders: false,
  allowsNewAccounts: true,
};
