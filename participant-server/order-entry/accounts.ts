import { type Account, accountsOfType, defaultAccount, toBankAccount } from '../participants/accounts.ts';
import { displayTexts } from '../participants/display-texts.ts';
import type { Participant } from '../participants/participants.ts';
import { money } from '../values.ts';

export type Proceeds = 'CASH' | 'DEPOT';

/** The chosen account, else the participant's usual one. */
export function accountWithId(participant: Participant, type: Proceeds, id: string | null): Account | null {
  const own = accountsOfType(participant, type);
  return own.find((account) => account.id === id) ?? defaultAccount(participant, type);
}

/** The accounts as an order offers them. */
export function accountList(participant: Participant, type: Proceeds, id: string | null) {
  return {
    entries: accountsOfType(participant, type).map(toBankAccount),
    selectedId: accountWithId(participant, type, id)?.id ?? null,
    allowNew: participant.trading.allowsNewAccounts,
    allowCheckPayment: type === 'CASH',
  };
}

/** How money gets to the account, the usual way first; without an account it goes out by check. */
export function paymentMethods(participant: Participant, account: Account | null) {
  const { say } = displayTexts(participant);
  const method = (paymentMethod: string, displayPaymentMethod: string, fee: number, days: string) => ({
    paymentMethod,
    displayPaymentMethod,
    estimatedFee: money(fee, account?.currency ?? 'CHF'),
    estimatedDelivery: days,
  });
  const wire = method('WIRE', say('Wire transfer', 'Banküberweisung'), 15, say('1 business day', '1 Arbeitstag'));
  const sepa = method('SEPA', say('SEPA transfer', 'SEPA-Überweisung'), 0, say('2 business days', '2 Arbeitstage'));
  if (account) {
    return account.currency === 'EUR' ? [sepa, wire] : [wire];
  }
  return [
    method('CHECK', say('Check', 'Scheck'), 0, say('5 to 10 business days', '5 bis 10 Arbeitstage')),
    method('DEPOSIT', say('Direct deposit', 'Direktgutschrift'), 0, say('2 business days', '2 Arbeitstage')),
  ];
}
