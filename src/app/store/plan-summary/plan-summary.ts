import type { ArchiveStatus, PlanDetailsView, TransactionActionStatus } from '@app/base/enums';
import type { Quantity, Value } from '@app/base/types';

/** The category of pension plans, which have a portfolio of their own. */
export const PENSION_CATEGORY = 'PENSION';

/** One line of a plan's total. */
export interface PlanSummaryEntry {
  /** "TOTAL", "AVAILABLE", "LOCKED", or a closer name that begins with one of the last two. */
  type: string;
  value?: Value | null;
  quantity?: Quantity | null;
  /** Stands in for a missing quantity. */
  units?: string | string[] | null;
  subtitle?: string | null;
  /** What is locked, in place of the subtitle. */
  valueDescription?: string | null;
  details?: { item1: string; item2: unknown }[] | null;
}

/** Something that the participant can do about a plan now, such as to enrol. */
export interface PlanActionEvent {
  title?: string | null;
  description?: string | null;
  /** The description as a form that the server describes. */
  descriptionForm?: unknown;
  actions?: { title?: string | null; navigateTo?: string | null; navigationType?: string | null }[] | null;
}

export interface PlanAction {
  id?: string | number | null;
  title: string;
  action?: { action?: string | null } | null;
}

export interface PlanSummary {
  id: string;
  name: string;
  category: string;
  /** Chooses the plan's colour. */
  planIndex?: number | null;
  planDetailsView?: PlanDetailsView | null;
  archiveStatus?: ArchiveStatus | null;
  discountPercentage?: Quantity | null;
  entries?: PlanSummaryEntry[] | null;
  events?: PlanActionEvent[] | null;
  planActions?: PlanAction[] | null;
  actionLabel?: string | null;
  transactionActionStatus?: TransactionActionStatus | null;
}
