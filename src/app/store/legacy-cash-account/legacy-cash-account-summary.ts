import { getDisplayValue } from '@app/base/helpers';
import type { Currency } from '@app/base/types';
import { toFilledSection, type SummaryEntry, type SummarySection } from '../bank-accounts/summary-section';
import { hasFurtherCredit, type Bank, type LegacyCashAccountAnswer } from './legacy-cash-account-wizard';

type BankLabel = 'SwiftId' | 'BankName' | 'BankCode' | 'BankCity';

const bankMembers = { SwiftId: 'swiftId', BankName: 'bankName', BankCode: 'bankCode', BankCity: 'city' } as const;

/** What the participant is about to save. */
export function getLegacyCashAccountSummaryDetails(answer: LegacyCashAccountAnswer): SummarySection[] {
  const account = answer.bankAccount ?? {};
  const { beneficiaryAddress: address, furtherCreditInfo, correspondentBank } = account;
  const sections = [
    toFilledSection('bankAccounts.title.AccountDetails', [
      entry(answer.ibanCountry ? 'Iban' : 'AccountNumber', account.accountNumber),
      entry('Country', account.country?.name),
      entry('AccountCurrency', account.accountCurrency && currencyText(account.accountCurrency)),
    ]),
    toFilledSection(null, [
      entry('AccountHolderName', account.accountName),
      entry('StreetAddress', (address?.street ?? []).map(getDisplayValue).filter(Boolean).join(', ')),
      entry('City', address?.city),
      entry('Region', address?.region),
      entry('PostalCode', address?.postalCode),
      entry('Country', address?.country),
    ]),
    toFilledSection('bankAccounts.title.BankDetails', bankEntries(account.bank, 'SwiftId', 'BankName', 'BankCode')),
  ];
  if (answer.enableFurtherCreditSection && hasFurtherCredit(furtherCreditInfo)) {
    sections.push(
      toFilledSection('bankAccounts.label.FCCBankDetails', [
        entry('InstitutionAccountNumber', furtherCreditInfo.accountNumber),
        entry('InstitutionAccountName', furtherCreditInfo.accountName),
      ]),
    );
  }
  if (answer.enableCorrespondentBankSection && correspondentBank?.bankName) {
    sections.push(
      toFilledSection('bankAccounts.title.CorrespondentBankDetails', [
        ...bankEntries(correspondentBank, 'SwiftId', 'BankCode', 'BankName', 'BankCity'),
        entry('AccountNumber', account.correspondentBankAccountNumber),
      ]),
    );
  }
  return sections;
}

const entry = (label: string, value: unknown): SummaryEntry => ({ label: `bankAccounts.label.${label}`, value });

const bankEntries = (bank: Bank | null | undefined, ...labels: BankLabel[]): SummaryEntry[] =>
  labels.map((label) => entry(label, bank?.[bankMembers[label]]));

/** As in "Euro (EUR/€)"; a currency without a symbol has only its code. */
function currencyText({ name, code, symbol }: Currency): string {
  return `${name ?? ''} (${[code, symbol].filter(Boolean).join('/')})`;
}
