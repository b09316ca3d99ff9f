import { TransactionActionStatus } from '@app/base/enums';
import type { PlanAction, PlanSummary } from '../plan-summary/plan-summary';

export const TRANSACT_LABEL = 'portfolioSummary.button.Transact';

/** One entry of a menu of transactions; the first one without a code starts an order. */
export interface TransactionAction {
  label: string;
  action: string | null;
  id?: string | number | null;
}

export interface TransactionActionList {
  enabled: boolean;
  actions: TransactionAction[];
  buttonLabel: string;
}

const actionsOf = (summary?: PlanSummary): PlanAction[] => summary?.planActions?.filter((action) => !!action) ?? [];

export function isTransactionActionVisible(summary?: PlanSummary): boolean {
  return (
    actionsOf(summary).some(({ action }) => !!action?.action) ||
    summary?.transactionActionStatus !== TransactionActionStatus.HIDDEN
  );
}

export function transactionActionsOf(summary?: PlanSummary): TransactionActionList {
  const planActions = actionsOf(summary);
  if (!planActions.length) {
    return singleTransactionAction(summary?.transactionActionStatus);
  }
  const actions = planActions.map(({ title, action, id }) => ({ label: title, action: action?.action ?? null, id }));
  const [first, ...others] = actions;
  return {
    enabled: true,
    actions: others.length && first.action === null ? [{ ...first, label: TRANSACT_LABEL }, ...others] : actions,
    buttonLabel: summary?.actionLabel ?? TRANSACT_LABEL,
  };
}

/** A plain button that starts an order. */
export function singleTransactionAction(status?: TransactionActionStatus | null): TransactionActionList {
  return {
    enabled: status === TransactionActionStatus.ENABLED,
    actions: [{ label: TRANSACT_LABEL, action: '' }],
    buttonLabel: TRANSACT_LABEL,
  };
}
