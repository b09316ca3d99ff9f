// Sent from below the state that answers it, beside which that state's other actions stand.
import { StateToken } from '@ngxs/store';
import type { MessageSeverity } from '@app/base/enums';

/** One button of an alert; `action` is what the alert's owner is told when it was pressed. */
export interface AlertAction {
  action?: string | null;
  text?: string;
  textKey?: string;
  cssClass?: string;
  data?: unknown;
}

/** An alert as data. Texts may be translation keys; `header` wins over `headerNlsKey`. */
export interface AlertConfig {
  id?: string;
  header?: string;
  headerNlsKey?: string;
  subheader?: string;
  message?: string;
  actions: AlertAction[];
  alertLevel?: MessageSeverity;
}

export interface AlertStateModel {
  /** The shown alert, its texts translated; at most one. */
  alerts: AlertConfig[];
  queuedAlerts: AlertConfig[];
  isShowing: boolean;
  actionedAlert: AlertConfig | null | undefined;
  action: string | null | undefined;
}

export const ALERT_STATE = new StateToken<AlertStateModel>('alert');

export class AlertQueue {
  static readonly type = '[Alert] Queue';
  constructor(public readonly payload: AlertConfig) {}
}
