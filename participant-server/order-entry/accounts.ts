import { displayTexts } from '../participants/display-texts.ts';
import type { Participant } from '../participants/participants.ts';
import { currency, masked, money, open } from '../values.ts';

interface Account {
  id: string;
  accountType: 'CASH' | 'DEPOT';
  bankName: string;
  number: string;
  currency: string;
}

const accounts: Account[] = [
  { id: '7001', accountType: 'CASH', bankName: 'Rheinbank Basel', number: 'CH9300762011623852957', currency: 'CHF' },
  { id: '7002', accountType: 'CASH', bankName: 'Nordhafen Bank', number: 'DE89370400440532013000', currency: 'EUR' },
  { id: '7101', accountType: 'DEPOT', bankName: 'Aare Brokers', number: '0450-118822', currency: 'CHF' },
];

export type Proceeds = 'CASH' | 'DEPOT';

export function accountsFor({ trading }: Participant, type: Proceeds): Account[] {
  return trading.hasAccounts ? accounts.filter(({ accountType }) => accountType === type) : [];
}

/** The chosen account, else the participant's usual one. */
export function accountWithId(participant: Participant, type: Proceeds, id: string | null): Account | null {
  const own = accountsFor(participant, type);
  return own.find((account) => account.id === id) ?? own[0] ?? null;
}

/** The accounts as an order offers them. */
export function accountList(participant: Participant, type: Proceeds, id: string | null) {
  return {
    entries: accountsFor(participant, type).map((account, index) => ({
      $type: 'BankAccount',
      id: account.id,
      accountType: account.accountType,
      bankName: account.bankName,
      accountName: open(`${participant.firstName} ${participant.lastName}`),
      accountNumber: masked(account.number),
      accountCurrency: currency(account.currency),
      status: 'ACTIVE',
      presentableStatus: null,
      selectable: true,
      preferred: index === 0,
    })),
    selectedId: accountWithId(participant, type, id)?.id ?? null,
    allowNew: true,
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
