import { MessageSeverity } from '@app/base/enums';
import type { AlertConfig } from '../actions/alert.actions';

export enum PreconditionErrorType {
  PRE_TRADE_REQUEST_APPROVAL = 'PRE_TRADE_REQUEST_APPROVAL',
  PRE_TRADE_AWAITING_APPROVAL = 'PRE_TRADE_AWAITING_APPROVAL',
  PRE_TRADE_FUTURE_START_DATE = 'PRE_TRADE_FUTURE_START_DATE',
  MIFID_NPI = 'MIFID_NPI',
}

/** The error body of a call that the participant may only make after doing something else first. */
export interface PreconditionError {
  type: PreconditionErrorType;
  title?: string;
  message?: string;
}

export function isPreconditionError(body: unknown): body is PreconditionError {
  return typeof body === 'object' && body !== null && 'type' in body;
}

/** Marks the alert button that asks for pre-trade approval. */
export const PRE_TRADE_REQUEST_ACTION = 'pre-trade-request';

/** Asks the participant for the natural person identifier without which the server refuses the order. */
export const NpiRequiredAlert: AlertConfig = {
  id: 'add-npi-detail-handling',
  headerNlsKey: 'naturalPersonIdentifier.text.InOrderToProceed',
  actions: [
    { textKey: 'naturalPersonIdentifier.button.AddDetails', action: 'navigate-to-npi-flow' },
    { textKey: 'naturalPersonIdentifier.button.Quit', action: 'dismiss-Npi-Alert' },
  ],
  alertLevel: MessageSeverity.WARNING,
};
