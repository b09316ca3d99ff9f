import { currency, masked, open } from '../values.ts';
import type { Participant } from './participants.ts';

export interface Address {
  street: string[];
  city: string;
  region: string;
  postalCode: string;
  country: string;
}

export interface Bank {
  bankName: string;
  bankCode: string;
  swiftId: string;
}

/** One account of a participant, with everything that was entered for it. */
export interface Account {
  id: string;
  accountType: 'CASH' | 'DEPOT';
  bankName: string;
  bankCode: string;
  swiftId: string;
  /** Cash accounts hold their IBAN here, where the country has one. */
  number: string;
  holder: string;
  country: string;
  /** A brokerage account has none. */
  currency: string | null;
  preferred: boolean;
  /** Where the holder lives, as the bank knows it. */
  address?: Address;
  brokerEmail?: string;
  clearingInformation?: string;
  joint?: boolean;
  /** What else the bank of a cash account needs, by the names of the form's fields. */
  details?: Record<string, string>;
}

export interface Spouse {
  title: string;
  firstName: string;
  lastName: string;
  /** A date-time. */
  dateOfBirth: string | null;
  germanTaxLiable: boolean | null;
  tin: string;
  copyParticipantAddress: boolean | null;
  address: Address;
}

export const noAddress: Address = { street: [], city: '', region: '', postalCode: '', country: '' };

const home: Address = { street: ['Rosengasse 12'], city: 'Basel', region: '', postalCode: '4051', country: 'CH' };

/** Where the participant lives. */
export function homeOf({ country }: Participant): Address {
  return { ...home, country };
}

/** The accounts of somebody called so. */
export function usualAccounts(holder: string): Account[] {
  return [
    {
      id: '7001',
      accountType: 'CASH',
      bankName: 'Rheinbank Basel',
      bankCode: '00762',
      swiftId: 'RHBKCHBBXXX',
      number: 'CH9300762011623852957',
      holder,
      country: 'CH',
      currency: 'CHF',
      preferred: true,
      address: home,
    },
    {
      id: '7002',
      accountType: 'CASH',
      bankName: 'Nordhafen Bank',
      bankCode: '37040044',
      swiftId: 'NHBKDEFFXXX',
      number: 'DE89370400440532013000',
      holder,
      country: 'DE',
      currency: 'EUR',
      preferred: false,
      address: home,
    },
    {
      id: '7101',
      accountType: 'DEPOT',
      bankName: 'Aare Brokers',
      bankCode: '',
      swiftId: 'AABRCHZZXXX',
      number: '0450-118822',
      holder,
      country: 'CH',
      currency: null,
      preferred: true,
      brokerEmail: 'service@aare-brokers.test',
      clearingInformation: 'SIX SIS 3407',
      joint: false,
    },
  ];
}

export function accountsOfType({ accounts }: Participant, accountType: Account['accountType']): Account[] {
  return accounts.filter((account) => account.accountType === accountType);
}

/** The default account of its kind. */
export function defaultAccount(participant: Participant, accountType: Account['accountType']): Account | null {
  const accounts = accountsOfType(participant, accountType);
  return accounts.find(({ preferred }) => preferred) ?? accounts[0] ?? null;
}

export function accountWithId({ accounts }: Participant, id: unknown): Account | null {
  return accounts.find((account) => account.id === String(id)) ?? null;
}

/** The account as every list of accounts has it. */
export function toBankAccount(account: Account) {
  return {
    $type: 'BankAccount',
    id: account.id,
    accountType: account.accountType,
    bankName: account.bankName,
    accountName: open(account.holder),
    accountNumber: masked(account.number),
    accountCurrency: account.currency && currency(account.currency),
    status: 'ACTIVE',
    presentableStatus: null,
    selectable: true,
    preferred: account.preferred,
  };
}

/** Keeps a new account or takes over the changes of a known one; the first of its kind becomes the default. */
export function saveAccount(participant: Participant, account: Account): void {
  const position = participant.accounts.findIndex(({ id }) => id === account.id);
  if (position >= 0) {
    participant.accounts[position] = account;
    return;
  }
  const isFirst = accountsOfType(participant, account.accountType).length === 0;
  participant.accounts.push({ ...account, id: newAccountId(participant), preferred: isFirst });
}

function newAccountId({ accounts }: Participant): string {
  return String(Math.max(7200, ...accounts.map(({ id }) => Number(id))) + 1);
}

export function makeDefault(participant: Participant, { id, accountType }: Account): void {
  accountsOfType(participant, accountType).forEach((account) => (account.preferred = account.id === id));
}

/** A deleted default account leaves the mark to the next one. */
export function deleteAccount(participant: Participant, { id, accountType, preferred }: Account): void {
  participant.accounts = participant.accounts.filter((account) => account.id !== id);
  const [next] = accountsOfType(participant, accountType);
  if (preferred && next) {
    makeDefault(participant, next);
  }
}
