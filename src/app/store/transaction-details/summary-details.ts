/*
 * Turns the summary facts of a transaction into display rows, choosing the texts by the type name
 * that GetType gives for the value of a fact. buildSummaryInfoDetails drops empty facts, then
 * takes the main text from valueText and the lines below it from detailLines. Both switch over the
 * same three type names, so a further kind of value may need a case in each. The fact itself stays
 * on its row as data.
 */
import { formatNamesWithAddress, formatPersonName, joined, ToString } from '@app/base/formatting';
import { GetType, type PersonName, type PostalAddress } from '@app/base/types';
import type { DetailLine } from './history-rows';
import type { DistributionAccount, SummaryDetail } from './transaction-details.types';

interface UserAddress extends PostalAddress {
  userName?: PersonName | null;
  jointHolderName?: PersonName | null;
}

/** One further fact of a transaction; the texts may be translation keys or hold markup. */
export interface SummaryDetailRow {
  title: string;
  /** Stands before the value, which has to be translated by itself. */
  description?: string | null;
  value: string;
  details: DetailLine[] | null;
  data: SummaryDetail;
}

export function buildSummaryInfoDetails(
  details: readonly (SummaryDetail | null)[] | null | undefined,
): SummaryDetailRow[] {
  // An absent list gives an empty array and not null, so readers can loop over the result without
  // a check.
  return (details ?? [])
    .filter((detail) => !!detail)
    .map((detail) => ({
      title: detail.name,
      description: detail.description,
      value: valueText(detail.value),
      details: detailLines(detail),
      data: detail,
    }));
}

function valueText(value: unknown): string {
  switch (GetType(value)) {
    case 'BankAccount': {
      const { bankName, accountName, accountCurrency } = value as DistributionAccount;
      // The account name stands in when the bank name is null or empty, which is why this is ||
      // and not ??.
      return joined([bankName || ToString(accountName), accountCurrency?.code], ' • ');
    }
    case 'UserAddress':
    case 'CheckUserAddress':
      return 'transactions.text.ViaCheck';
    default:
      return ToString(value);
  }
}

function detailLines({ value, details }: SummaryDetail): DetailLine[] | null {
  switch (GetType(value)) {
    case 'BankAccount': {
      const account = value as DistributionAccount;
      const [address, number] = [bankAddress(account), ToString(account.accountNumber)];
      // Half an answer is not shown: without an address or without a number there are no lines at
      // all. The value holds markup, so whatever displays it has to render the break.
      return address && number ? [{ value: `${address} <br/> ${number}` }] : null;
    }
    case 'UserAddress':
      return addressLines(value as UserAddress, null);
    case 'CheckUserAddress':
      // Only this type passes on the joint holder; a plain UserAddress gets null above even when
      // it carries such a name.
      return addressLines(value as UserAddress, (value as UserAddress).jointHolderName);
    default:
      // Absent details become null, while an empty list stays an empty list.
      return details?.map((line) => ({ label: line.name, value: ToString(line.value) })) ?? null;
  }
}

function addressLines(address: UserAddress, secondPerson: PersonName | null | undefined): DetailLine[] | null {
  const value = formatNamesWithAddress(formatPersonName(address.userName), address, secondPerson);
  return value ? [{ label: 'transactions.label.CheckDeliveryAddress', value }] : null;
}

/** Where the bank is, on one line. */
export function bankAddress({ address1, postalCode, city, countryName }: DistributionAccount): string {
  return joined([address1, postalCode, city, countryName], ', ');
}
