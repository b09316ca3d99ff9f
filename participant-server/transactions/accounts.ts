/*
 * Joins the accounts that the participant keeps with a fixed set of troubled ones into one list
 * per account type. The joined list is for display and for looking up an account by id, while
 * `canReceive` looks at the kept accounts alone.
 */
import { message } from '../answers.ts';
import { type Account, accountsOfType as keptAccounts, toBankAccount } from '../participants/accounts.ts';
import { displayTexts } from '../participants/display-texts.ts';
import type { Participant } from '../participants/participants.ts';
import { currency, masked, open } from '../values.ts';

/** Accounts that something is wrong with, beside those that the participant keeps in the app. */
const obstructed: {
  id: string;
  accountType: Account['accountType'];
  bankName: string;
  number: string;
  /**
   * True makes the account unselectable and gives it a status text. False leaves it selectable,
   * with a message that the bank has yet to confirm it.
   */
  isClosed: boolean;
}[] = [
  { id: '7003', accountType: 'CASH', bankName: 'Alpina Sparkasse', number: 'CH5604835012345678009', isClosed: true },
  { id: '7004', accountType: 'CASH', bankName: 'Seebank', number: 'CH4431999123000889012', isClosed: false },
  { id: '7102', accountType: 'DEPOT', bankName: 'Limmat Securities', number: '77-204-331', isClosed: true },
];

/**
 * Being selectable is not enough: 7004 can be picked from the list, yet is no kept account and so
 * is turned down here.
 */
export function canReceive(participant: Participant, id: string, accountType: Account['accountType']): boolean {
  return keptAccounts(participant, accountType).some((account) => account.id === id);
}

/**
 * Finds troubled accounts too, so a history can still show a closed one. An unknown id gives
 * undefined.
 */
export function accountWithId(participant: Participant, id: string | null | undefined) {
  return [...accountsOfType(participant, 'CASH'), ...accountsOfType(participant, 'DEPOT')].find(
    (account) => account.id === id,
  );
}

export function accountsOfType(participant: Participant, accountType: Account['accountType']) {
  const { say } = displayTexts(participant);
  // `isClosed` and `number` are taken out before the spread, so the answer holds only the masked
  // number.
  const unusable = obstructed
    .filter((account) => account.accountType === accountType)
    .map(({ isClosed, number, ...account }) => ({
      $type: 'BankAccount',
      ...account,
      accountName: open(`${participant.firstName} ${participant.lastName}`),
      accountNumber: masked(number),
      accountCurrency: currency('CHF'),
      presentableStatus: isClosed ? say('This account is closed.', 'Dieses Konto ist geschlossen.') : null,
      selectable: !isClosed,
      ...(!isClosed && {
        messages: {
          entries: [
            message(say('Your bank has yet to confirm this account.', 'Ihre Bank muss dieses Konto noch bestätigen.')),
          ],
        },
      }),
    }));
  const kept = keptAccounts(participant, accountType);
  return [...kept.map((account) => ({ ...toBankAccount(account), city: account.address?.city })), ...unusable];
}
