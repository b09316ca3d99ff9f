import type { TransactionActionStatus } from '@app/base/enums';
import type { Value } from '@app/base/types';

/** The portfolios that the app treats in a way of their own; the server may know others. */
export const PortfolioKey = { COMPENSATION_PLAN: 'COMPENSATION_PLAN', PENSION_PLAN: 'PENSION_PLAN' } as const;

export interface PortfolioLine {
  title?: string | null;
  text?: string | null;
  total?: Value | null;
}

export interface PortfolioGroup {
  /** The portfolio's total, sometimes followed by a second line. */
  total?: PortfolioLine[] | null;
  available?: PortfolioLine[] | null;
  locked?: PortfolioLine[] | null;
  transactionActionStatus?: TransactionActionStatus | null;
}

/** A table of what the participant will own; its columns differ from company to company. */
export interface UpcomingAssets {
  metaData?: { columns?: { attributeName: string; displayName: string }[] | null } | null;
  entries?: { columns?: Record<string, unknown> | null }[] | null;
}

/** When the approved request allows the participant to trade. */
export interface PreTradeApprovalDetails {
  startDate: Date;
  endDate: Date;
}

export interface PortfolioSummary {
  portfolioGroups?: Record<string, PortfolioGroup> | null;
  upcomingAssets?: UpcomingAssets | null;
  preTradeApprovalDetails?: PreTradeApprovalDetails | null;
}
