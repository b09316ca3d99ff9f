import type { ProcessingStatus } from '@app/base/enums';

/** The participant's answer to an agreement. */
export enum AgreementAction {
  NO_ACTION = 'NO_ACTION',
  ACCEPTED = 'ACCEPTED',
  REJECTED = 'REJECTED',
  DEFERRED = 'DEFERRED',
}

export enum AgreementAcceptedFlag {
  ACCEPTED = 'Y',
  DEFERRED = 'D',
  DECLINED = 'N',
}

export interface AgreementEntry {
  id: string | number;
  agreementId?: string | number;
  name: string;
  /** Where the agreement's document lies at the server. */
  url: string;
  version?: string | number | null;
  revision?: string | number | null;
  /** Whoever declines it can't go on. */
  acceptanceRequired?: boolean;
  canDonotAccept?: boolean;
  canDeffer?: boolean;
  action?: AgreementAction | null;
  acceptedFlag?: string | null;
  acceptedDate?: Date | null;
  status?: ProcessingStatus | null;
  /** The agreement that has to be accepted before this one. */
  preAcceptedAgreementId?: string | number | null;
  /** An answer to it is on its way. */
  isLoading?: boolean;
}

/** A press on one of an agreement's buttons. */
export interface AgreementActionEvent {
  id: AgreementEntry['id'];
  action: AgreementAction;
  /** The name of the button, by which it shows its loading. */
  source?: string;
}
