import { day } from '../values.ts';
import type { SubmittedOrder } from './orders.ts';

export type TransactionType = 'SELL' | 'EXERCISE_AND_SELL' | 'EXERCISE_AND_HOLD' | 'TRANSFER' | 'PURCHASE' | 'DIVIDEND';

/** One event on the way of money or shares to the participant, the newest first. */
export interface PaymentStep {
  /** A local date-time. */
  at: string;
  status: 'SENT' | 'PAID' | 'RETURNED' | 'CANCELLED';
  accountId: string | null;
  /** Only of a payment by check. */
  check?: 'ISSUE' | 'PRESENT';
}

export interface TransferStep {
  at: string;
  status: 'PROCESSING' | 'SETTLED' | 'REJECTED' | 'CANCELLED';
  accountId: string;
}

export interface TransactionPaper {
  id: string;
  type: 'ORDER_CONFIRMATION' | 'DIVIDENDS' | 'EXT_TAX_STATEMENT';
  name: string;
  language: 'en' | 'de';
}

/** What became of an order that was executed, or of something that the company did. */
export interface Transaction {
  id: string;
  type: TransactionType;
  shareName: string;
  quantity: number;
  currency: string;
  price: number;
  orderedAt: string;
  date: string;
  payments: PaymentStep[];
  transfers: TransferStep[];
  /** The account entered since the last payment or transfer failed. */
  newAccountId?: string;
  /** The participant has yet to pay for the options. */
  awaitsPayment?: boolean;
  papers: TransactionPaper[];
}

const share = 'Brenholt registered share';

function transaction(
  id: string,
  type: TransactionType,
  quantity: number,
  daysAgo: number,
  own: Partial<Transaction> = {},
): Transaction {
  return {
    id,
    type,
    shareName: share,
    quantity,
    currency: 'CHF',
    price: type === 'DIVIDEND' ? 2.1 : 81.4,
    orderedAt: day(-daysAgo - 2).replace('00:00:00', '10:24:00'),
    date: day(-daysAgo),
    payments: [],
    transfers: [],
    papers: [],
    ...own,
  };
}

const paid = (daysAgo: number, accountId = '7001'): PaymentStep => ({ at: day(-daysAgo), status: 'SENT', accountId });
const paper = (id: string, type: TransactionPaper['type'], name: string, language: 'en' | 'de' = 'en') => ({
  id,
  type,
  name,
  language,
});

/** Something to repair, to cancel, to pay and to read: every kind of transaction once. */
export const transactionsOfAnna: Transaction[] = [
  transaction('9001', 'SELL', 15, 6, { payments: [{ ...paid(2, '7003'), status: 'RETURNED' }, paid(5, '7003')] }),
  transaction('9002', 'TRANSFER', 40, 9, {
    transfers: [
      { at: day(-4), status: 'REJECTED', accountId: '7102' },
      { at: day(-8), status: 'PROCESSING', accountId: '7102' },
    ],
    newAccountId: '7101',
  }),
  transaction('9003', 'EXERCISE_AND_HOLD', 50, 1, { awaitsPayment: true }),
  transaction('8009', 'EXERCISE_AND_SELL', 120, 40, {
    payments: [paid(37)],
    transfers: [
      { at: day(-36), status: 'SETTLED', accountId: '7101' },
      { at: day(-38), status: 'PROCESSING', accountId: '7101' },
    ],
    papers: [
      paper('1', 'ORDER_CONFIRMATION', 'Order confirmation'),
      paper('2', 'ORDER_CONFIRMATION', 'Order confirmation', 'de'),
      paper('3', 'ORDER_CONFIRMATION', 'Settlement note'),
      paper('4', 'EXT_TAX_STATEMENT', 'Tax statement'),
    ],
  }),
  transaction('8008', 'DIVIDEND', 269, 75, {
    payments: [
      { at: day(-66), status: 'PAID', accountId: null, check: 'PRESENT' },
      { at: day(-74), status: 'SENT', accountId: null, check: 'ISSUE' },
    ],
    papers: [paper('5', 'DIVIDENDS', 'Dividend statement')],
  }),
  transaction('8007', 'PURCHASE', 46, 120),
  transaction('8006', 'SELL', 80, 210, { payments: [paid(207)] }),
  transaction('8005', 'DIVIDEND', 223, 440, { payments: [paid(438)] }),
  transaction('8004', 'PURCHASE', 51, 485),
  transaction('8003', 'TRANSFER', 30, 600, { transfers: [{ at: day(-597), status: 'SETTLED', accountId: '7101' }] }),
  transaction('8002', 'PURCHASE', 49, 850),
];

/** An order that waits for its price and can still be cancelled. */
export const ordersOfAnna: SubmittedOrder[] = [
  {
    id: '001-1001',
    transactionType: 'SELL',
    status: 'SENT',
    submittedAt: day(-1).replace('00:00:00', '15:42:00'),
    planId: '101',
    planName: 'Share Purchase Plan',
    shareId: 'BRH',
    shareName: share,
    allocations: [{ awardId: '1002', quantity: 25 }],
    quantity: 25,
    currency: 'CHF',
    price: 92,
    limitPrice: 92,
    goodTillDate: day(29),
    tradingLocation: 'SIX Swiss Exchange',
    grossValue: 2300,
    costs: [{ name: 'Brokerage fee', amount: 23 }],
    netValue: 2277,
    proceeds: { amount: 2277, currency: 'CHF' },
    cashAccountId: '7001',
    depotAccountId: null,
    paymentMethod: 'WIRE',
  },
];

const types: TransactionType[] = ['SELL', 'PURCHASE', 'DIVIDEND', 'PURCHASE', 'TRANSFER'];

export const longHistory: Transaction[] = Array.from({ length: 2000 }, (_, index) =>
  transaction(String(60_000 - index), types[index % types.length], 1 + (index % 90), 1 + index),
);
