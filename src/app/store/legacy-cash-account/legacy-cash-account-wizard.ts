import type { AccountEditOutcome } from '@app/base/enums';
import type { AnonymizableOfString, Country, Currency, ServerMessage, ServerRecord } from '@app/base/types';
import type { MaskedAddress } from '../bank-accounts/taxpayer';

/** The steps of the older cash account wizard, each also the last part of its page's address. */
export const LegacyCashAccountStep = {
  START: 'start',
  ACCOUNT_NUMBER: 'account-number',
  ACCOUNT_DETAILS: 'account-details',
  BANK_DETAILS: 'bank-details',
  SUMMARY: 'summary',
  CONFIRMATION: 'confirmation',
} as const;

/** The calls of the wizard. */
export const LegacyCashAccountEndpoint = {
  CONTROLLER: 'bankAccounts',
  NUMBER: 'get',
  DETAILS: 'details',
  BANK_DETAILS: 'bank',
  BANK_SEARCH: 'bankSearch',
  VERIFY: 'verify',
  SUBMIT: 'save',
} as const;

export interface Bank extends ServerRecord {
  swiftId?: string | null;
  bankName?: string | null;
  bankCode?: string | null;
  city?: string | null;
}

/** The account on which a payment is credited further to the participant's own. */
export interface FurtherCreditInfo extends ServerRecord {
  accountNumber?: string | null;
  accountName?: string | null;
  empty?: boolean | null;
}

export interface LegacyBankAccount extends ServerRecord {
  accountNumber?: AnonymizableOfString | null;
  accountName?: AnonymizableOfString | null;
  country?: Country | null;
  accountCurrency?: Currency | null;
  beneficiaryAddress?: MaskedAddress | null;
  bank?: Bank | null;
  furtherCreditInfo?: FurtherCreditInfo | null;
  correspondentBank?: Bank | null;
  correspondentBankAccountNumber?: AnonymizableOfString | null;
}

/** What the server knows of countries, by their codes. */
export interface IbanInfo extends ServerRecord {
  /** A country with an entry has IBANs. */
  ibanCountries?: Record<string, unknown> | null;
  ibanLengths?: Record<string, number | null> | null;
  ibanSamples?: Record<string, string | null> | null;
  countryCurrencies?: Record<string, string[] | null> | null;
}

/** Each call answers with the members that the next step needs. */
export interface LegacyCashAccountAnswer extends ServerRecord {
  twoFaRequired?: boolean | null;
  bankAccount?: LegacyBankAccount | null;
  countries?: Country[] | null;
  currencies?: { code: string; name: string }[] | null;
  ibanInfo?: IbanInfo | null;
  ibanCountry?: boolean | null;
  enableFurtherCreditSection?: boolean | null;
  enableCorrespondentBankSection?: boolean | null;
  bankList?: { entries?: Bank[] | null } | null;
  messages?: { entries?: ServerMessage[] | null } | null;
  outcome?: AccountEditOutcome | null;
}

/** Whether payments go on to another account from the one at the bank. */
export function hasFurtherCredit(info: FurtherCreditInfo | null | undefined): info is FurtherCreditInfo {
  return !!info && !info.empty && !!info.accountNumber?.trim();
}
