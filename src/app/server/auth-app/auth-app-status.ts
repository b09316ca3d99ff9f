/*
 * Translates the server's words and error codes for a request into one status that the rest of the
 * client works with. The text decides alone unless it is "failed"; then the codes and the token
 * result tell a cancellation, an expiry and a plain failure apart.
 */
import { tableOf } from '@app/base/types';

/** Where a request to the authenticator app stands. */
export enum AuthAppStatus {
  UNKNOWN = 'UNKNOWN',
  NOT_FOUND = 'NOT_FOUND',
  CLIENT_REGISTERING = 'CLIENT_REGISTERING',
  DISPATCHED = 'DISPATCHED',
  /** The server never says so: the request has been waiting for long. */
  DISPATCHED_TIMEOUT_APPROACHING = 'DISPATCHED_TIMEOUT_APPROACHING',
  AUTHENTICATING = 'AUTHENTICATING',
  CANCELED = 'CANCELED',
  EXPIRED = 'EXPIRED',
  FAILED = 'FAILED',
  SUCCEEDED = 'SUCCEEDED',
}

/** What the server tells of a request to the authenticator app. */
export interface AuthAppStatusAnswer {
  status?: string | null;
  tokenInformation?: { tokenResult?: string | null } | null;
  clientErrorCode?: number | string | null;
  uafStatusCode?: number | string | null;
}

const statusByText: Record<string, AuthAppStatus> = tableOf({
  dispatchTargetNotFound: AuthAppStatus.NOT_FOUND,
  clientRegistering: AuthAppStatus.CLIENT_REGISTERING,
  tokenCreated: AuthAppStatus.DISPATCHED,
  dispatched: AuthAppStatus.DISPATCHED,
  clientAuthenticating: AuthAppStatus.AUTHENTICATING,
  succeeded: AuthAppStatus.SUCCEEDED,
});

const cancelledByUser = { clientErrorCode: 3, uafStatusCode: 1498 };
const timedOut = 1408;

export function UnpackStatus(
  status?: string | null,
  tokenResult?: string | null,
  clientErrorCode?: number | string | null,
  uafStatusCode?: number | string | null,
): AuthAppStatus {
  if (status !== 'failed') {
    // Missing and unfamiliar texts both end as UNKNOWN instead of throwing.
    return statusByText[status ?? ''] ?? AuthAppStatus.UNKNOWN;
  }
  // Both codes have to match: 3 with 1498 is CANCELED, but 16 with 1498 is FAILED. Number lets "3"
  // count as 3.
  if (
    Number(clientErrorCode) === cancelledByUser.clientErrorCode &&
    Number(uafStatusCode) === cancelledByUser.uafStatusCode
  ) {
    return AuthAppStatus.CANCELED;
  }
  return Number(uafStatusCode) === timedOut || tokenResult === 'tokenTimedOut'
    ? AuthAppStatus.EXPIRED
    : AuthAppStatus.FAILED;
}
