import { toAccountListItem, type BankAccount } from './bank-account';
import { toCurrencyListItem, toTransferBrokerListItem } from './list-items';

const unnamed = (code: string) => ({ code, name: null as unknown as string });

it('names an entry by what the server knows of it, and never by what is missing', () => {
  expect(toCurrencyListItem({ code: 'EUR', name: 'Euro' }).title).toBe('Euro (EUR)');
  expect(toCurrencyListItem(unnamed('EUR')).title).toBe('(EUR)');
  expect(toTransferBrokerListItem({ code: '0123', name: 'Lakeshore' }).title).toBe('0123 - Lakeshore');
  expect(toTransferBrokerListItem(unnamed('0123')).title).toBe('0123');

  const accountNumber = { value: null, displayValue: '•••2957' };
  const subtitleOf = (account: object) => toAccountListItem({ id: '1', ...account } as BankAccount).subtitle;
  expect(subtitleOf({ accountNumber, accountCurrency: { code: 'CHF' } })).toBe('•••2957 • CHF');
  expect(subtitleOf({ accountNumber, accountCurrency: { code: null } })).toBe('•••2957');
  expect(subtitleOf({ accountNumber })).toBe('•••2957');
  expect(subtitleOf({ accountCurrency: { code: 'CHF' } })).toBeNull();
});
