import type { Participant } from '../participants/participants.ts';
import type { Visitor } from '../visitors.ts';

/** Those bound to the app; the name ends with the time of the binding. */
export function authenticatorPhonesOf({ twoFa, firstName }: Participant): { id: string; name: string }[] {
  return twoFa.phones ?? [{ id: 'phone-1', name: `iPhone of ${firstName} 2024-11-05 14:32 +01:00` }];
}

/** A link that hands a new request over to the authenticator app. */
export function requestInAuthenticator(visitor: Visitor): string {
  visitor.authenticatorAnswer = 'none';
  return 'https://access.example/open?dispatchTokenResponse=demo-token';
}

/** How the request stands, in the words of the server that keeps it. */
export function authenticatorStatus({ authenticatorAnswer }: Visitor): object {
  switch (authenticatorAnswer) {
    case 'approved':
      return { status: 'succeeded' };
    case 'refused':
      return { status: 'failed', clientErrorCode: 3, uafStatusCode: 1498 };
    default:
      return { status: 'dispatched' };
  }
}
