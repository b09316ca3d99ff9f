export type AllowanceType = 'SINGLE' | 'JOINT';

/** A tax allowance as it was asked for, its amounts in euros. */
export interface AllowanceRequest {
  /** None while nothing was asked for. */
  status: 'OPEN' | 'PENDING' | 'CONFIRMED' | 'REJECTED' | null;
  type: AllowanceType;
  amount: number;
  confirmed: number;
  used: number;
  /** Repeats the request in the years that follow. */
  rollover: { type: AllowanceType; amount: number } | null;
}

export interface GermanTax {
  /** Days from today between which nothing can be submitted. */
  blockedFrom: number;
  blockedUntil: number;
  hasOpenTransactions?: boolean;
  request: AllowanceRequest;
}

export const noRequest: AllowanceRequest = {
  status: null,
  type: 'SINGLE',
  amount: 0,
  confirmed: 0,
  used: 0,
  rollover: null,
};
