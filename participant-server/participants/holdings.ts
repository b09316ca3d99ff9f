import { day } from '../values.ts';

/** A listed share in which plans are paid, or a unit of a pension fund. */
export interface Share {
  id: string;
  name: string;
  currency: string;
  price: number;
  /** Decimals as a multiplier, when two are too few. */
  precision?: number;
  /** None for what is not traded. */
  stockMarket: string | null;
  /** How its trading looks; "open" when left out. */
  trading?: 'open' | 'closed' | 'rare';
}

export type PlanType = 'GENERIC' | 'ESPP' | 'SIP' | 'SAYE' | 'US_423' | 'PENSION' | 'PERFORMANCE';

export interface Plan {
  id: string;
  name: string;
  category: 'SHARES' | 'OPTIONS' | 'PENSION';
  /** The kind of plan by its rules; "GENERIC" when left out. */
  type?: PlanType;
  /** Per cent off the market price for the participant. */
  discount?: number;
  /** Pays a tiny dividend on each of so many past days. */
  dividendDays?: number;
}

/** What an order names the plan by. */
export const moduleIdOf = (planId: string): string => `module-${planId}`;

/** What one award of a plan left in the participant's hands. */
export interface Award {
  id: string;
  planId: string;
  shareId: string;
  quantity: number;
  awardedOn: string;
  /** Nothing can be sold before this day. */
  lockedUntil: string | null;
  /** What the participant paid, or pays when exercising an option. */
  price: number;
  /** The group in which the plan shows it; the plan's own when left out. */
  group?: string;
  /** What it was before anything of it was sold. */
  awarded?: number;
}

export interface Holdings {
  shares: Share[];
  plans: Plan[];
  awards: Award[];
  cash: { currency: string; amount: number }[];
}

export const noHoldings: Holdings = { shares: [], plans: [], awards: [], cash: [] };

export const registeredShare: Share = {
  id: 'BRH',
  name: 'Brenholt registered share',
  currency: 'CHF',
  price: 84.36,
  stockMarket: 'SIX Swiss Exchange',
};
const depositaryReceipt: Share = {
  id: 'BRHA',
  name: 'Brenholt ADR',
  currency: 'USD',
  price: 47.12,
  stockMarket: 'New York Stock Exchange',
  trading: 'closed',
};
const certificate: Share = {
  id: 'BRHP',
  name: 'Brenholt participation certificate',
  currency: 'CHF',
  price: 61.5,
  stockMarket: 'BX Swiss',
  trading: 'rare',
};

export const holdingsOfAnna: Holdings = {
  shares: [registeredShare, depositaryReceipt, certificate],
  plans: [
    { id: '101', name: 'Share Purchase Plan', category: 'SHARES', type: 'ESPP', discount: 15 },
    { id: '102', name: 'Performance Share Plan', category: 'SHARES', type: 'PERFORMANCE' },
    { id: '103', name: 'Stock Option Plan', category: 'OPTIONS' },
  ],
  awards: [
    award('1001', '101', 'BRH', 120, -1100, null, 51.2, 'Bought from salary'),
    award('1002', '101', 'BRH', 85, -730, null, 58.75, 'Bought from bonus'),
    award('1003', '101', 'BRH', 64, -120, 245, 71.4, 'Bought from bonus'),
    award('1004', '102', 'BRH', 210, -800, 295, 0, 'Registered shares'),
    award('1005', '102', 'BRHA', 45, -430, 665, 0, 'ADR'),
    award('1006', '103', 'BRH', 400, -1500, null, 62.1),
    award('1007', '103', 'BRH', 250, -400, 330, 69.9),
  ],
  cash: [{ currency: 'CHF', amount: 1284.55 }],
};

/** One listed share from two plans, nothing of it locked. */
export const holdingsOfShares: Holdings = {
  shares: [registeredShare],
  plans: [
    { id: '401', name: 'Share Purchase Plan', category: 'SHARES' },
    { id: '402', name: 'Performance Share Plan', category: 'SHARES' },
  ],
  awards: [
    award('4001', '401', 'BRH', 90, -1200, null, 49.3),
    award('4002', '401', 'BRH', 60, -700, null, 57.1),
    award('4003', '402', 'BRH', 150, -900, null, 0),
  ],
  cash: [],
};

const planTypes: [name: string, type: PlanType][] = [
  ['Share Purchase Plan', 'ESPP'],
  ['Matching Shares', 'SIP'],
  ['Performance Share Plan', 'PERFORMANCE'],
  ['Restricted Stock Units', 'GENERIC'],
  ['Deferred Bonus Plan', 'GENERIC'],
  ['Stock Options 2019', 'GENERIC'],
  ['Stock Options 2022', 'GENERIC'],
  ['Founders Plan', 'SAYE'],
  ['Global Share Plan', 'US_423'],
];

/** Nine share plans and a pension plan: every plan colour, and a second portfolio. */
export const holdingsInEveryPlan: Holdings = {
  shares: [
    registeredShare,
    depositaryReceipt,
    { id: 'PF40', name: 'Pension Fund 40', currency: 'CHF', price: 152.08, stockMarket: null },
  ],
  plans: [
    ...planTypes.map(([name, type], index): Plan => {
      const category = name.startsWith('Stock Options') ? 'OPTIONS' : 'SHARES';
      return { id: String(201 + index), name, category, type };
    }),
    { id: '210', name: 'Pension Plan', category: 'PENSION', type: 'PENSION' },
  ],
  awards: [
    ...planTypes.flatMap((_, index) => [
      award(`${2010 + index}`, String(201 + index), 'BRH', 40 + 15 * index, -900, null, 55),
      award(`${2030 + index}`, String(201 + index), 'BRH', 30 + 10 * index, -200, 120 + 45 * index, 66),
    ]),
    award('2050', '210', 'PF40', 318, -2900, null, 121.4),
  ],
  cash: [],
};

/** Amounts that leave no room on a line beside others of which hardly anything is left. */
export const holdingsOfExtremes: Holdings = {
  shares: [
    registeredShare,
    { id: 'MIC', name: 'Micronite', currency: 'CHF', price: 0.0043, precision: 10_000, stockMarket: 'BX Swiss' },
  ],
  plans: [
    { id: '301', name: 'Founders Plan for Members of the Extended Group Management', category: 'SHARES' },
    { id: '302', name: 'Micro', category: 'SHARES', dividendDays: 3000 },
  ],
  awards: [
    award('3001', '301', 'BRH', 146_341_207, -4000, null, 0.01),
    award('3002', '301', 'BRH', 12_500_000, -300, 700, 0.01),
    award('3003', '302', 'MIC', 3, -300, null, 0.01),
  ],
  cash: [],
};

function award(
  id: string,
  planId: string,
  shareId: string,
  quantity: number,
  awarded: number,
  unlocks: number | null,
  price: number,
  group?: string,
): Award {
  const lockedUntil = unlocks === null ? null : day(unlocks);
  return {
    id,
    planId,
    shareId,
    quantity,
    awardedOn: day(awarded),
    lockedUntil,
    price,
    group,
    awarded: quantity,
  };
}
