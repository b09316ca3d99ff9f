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

/** Mark the buttons of the alert below: to enter the identifier, or to leave what needs it. */
export const ADD_NPI_ACTION = 'navigate-to-npi-flow';
export const QUIT_NPI_ACTION = 'dismiss-Npi-Alert';

/** Asks the participant for the natural person identifier without which the server refuses the order. */
export const NpiRequiredAlert: AlertConfig = {
  id: 'add-npi-detail-handling',
  headerNlsKey: 'naturalPersonIdentifier.text.InOrderToProceed',
  actions: [
    { textKey: 'naturalPersonIdentifier.button.AddDetails', action: ADD_NPI_ACTION },
    { textKey: 'naturalPersonIdentifier.button.Quit', action: QUIT_NPI_ACTION },
  ],
  alertLevel: MessageSeverity.WARNING,
};
