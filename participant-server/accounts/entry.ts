import { refusal } from '../answers.ts';
import type { Account } from '../participants/accounts.ts';
import { accountWithId } from '../participants/accounts.ts';
import type { Call } from '../services.ts';
import { demandSecondFactor } from '../two-fa/challenge.ts';
import type { Session } from '../visitors.ts';

/** An account between the steps of its wizard. */
export interface Entry<Extra = object> {
  account: Account;
  /** As it was before; none for a new account. */
  stored: Account | null;
  extra: Partial<Extra>;
}

/** A session has one wizard at a time. */
const entries = new WeakMap<Session, Entry>();

export function startEntry<Extra>(
  { session, participant }: Call<unknown>,
  accountType: Account['accountType'],
  id: unknown,
): Entry<Extra> {
  const known = id == null ? null : accountWithId(participant, id);
  const blank: Account = {
    id: '',
    accountType,
    bankName: '',
    bankCode: '',
    swiftId: '',
    number: '',
    holder: '',
    country: '',
    currency: null,
    preferred: false,
  };
  const entry = { account: structuredClone(known ?? blank), stored: known, extra: {} };
  entries.set(session, entry);
  return entry;
}

export function currentEntry<Extra>({ session }: Call<unknown>): Entry<Extra> {
  const entry = entries.get(session);
  if (!entry) {
    throw refusal(400, 'PROTOCOL', 'This call belongs to a wizard that has not been started.');
  }
  return entry as Entry<Extra>;
}

/** Some participants confirm each change of an account by a second factor. */
export function confirmed<T>(call: Call<unknown>, change: () => T): T {
  if (call.participant.confirmsAccounts) {
    throw demandSecondFactor(call as Call<never>, change);
  }
  return change();
}
