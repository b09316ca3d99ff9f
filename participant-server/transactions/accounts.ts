import { message } from '../answers.ts';
import { displayTexts } from '../participants/display-texts.ts';
import type { Participant } from '../participants/participants.ts';
import { currency, masked, open } from '../values.ts';

interface Account {
  id: string;
  accountType: 'CASH' | 'DEPOT';
  bankName: string;
  number: string;
  currency: string;
  city: string;
  /** Why nothing can be sent there. */
  obstacle?: 'closed' | 'unconfirmed';
}

const accounts: Account[] = [
  {
    id: '7001',
    accountType: 'CASH',
    bankName: 'Rheinbank Basel',
    number: 'CH9300762011623852957',
    currency: 'CHF',
    city: 'Basel',
  },
  {
    id: '7002',
    accountType: 'CASH',
    bankName: 'Nordhafen Bank',
    number: 'DE89370400440532013000',
    currency: 'EUR',
    city: 'Hamburg',
  },
  {
    id: '7003',
    accountType: 'CASH',
    bankName: 'Alpina Sparkasse',
    number: 'CH5604835012345678009',
    currency: 'CHF',
    city: 'Chur',
    obstacle: 'closed',
  },
  {
    id: '7004',
    accountType: 'CASH',
    bankName: 'Seebank',
    number: 'CH4431999123000889012',
    currency: 'CHF',
    city: 'Zug',
    obstacle: 'unconfirmed',
  },
  {
    id: '7101',
    accountType: 'DEPOT',
    bankName: 'Aare Brokers',
    number: '0450-118822',
    currency: 'CHF',
    city: 'Bern',
  },
  {
    id: '7102',
    accountType: 'DEPOT',
    bankName: 'Limmat Securities',
    number: '77-204-331',
    currency: 'CHF',
    city: 'Zurich',
    obstacle: 'closed',
  },
];

export function canReceive(id: string, accountType: Account['accountType']): boolean {
  return accounts.some((account) => account.id === id && account.accountType === accountType && !account.obstacle);
}

export function accountWithId(participant: Participant, id: string | null | undefined) {
  const account = accounts.find((candidate) => candidate.id === id);
  return account ? present(participant, account) : null;
}

export function accountsOfType(participant: Participant, accountType: Account['accountType']) {
  return accounts
    .filter((account) => account.accountType === accountType)
    .map((account) => present(participant, account));
}

/** An account without anything to complain of has no list of messages. */
function present(participant: Participant, account: Account) {
  const { say } = displayTexts(participant);
  const isClosed = account.obstacle === 'closed';
  return {
    $type: 'BankAccount',
    id: account.id,
    accountType: account.accountType,
    bankName: account.bankName,
    accountName: open(`${participant.firstName} ${participant.lastName}`),
    accountNumber: masked(account.number),
    accountCurrency: currency(account.currency),
    presentableStatus: isClosed ? say('This account is closed.', 'Dieses Konto ist geschlossen.') : null,
    selectable: !isClosed,
    city: account.city,
    ...(account.obstacle === 'unconfirmed' && {
      messages: {
        entries: [
          message(say('Your bank has yet to confirm this account.', 'Ihre Bank muss dieses Konto noch bestätigen.')),
        ],
      },
    }),
  };
}
