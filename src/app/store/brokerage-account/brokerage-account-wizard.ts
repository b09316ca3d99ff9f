import type { AccountBeneficiaryType } from '@app/base/enums';
import type { AnonymizableOfString, Country, ServerMessage } from '@app/base/types';
import type { BankAccount } from '../bank-accounts/bank-account';
import type { SpouseTinInfo, TinInfo } from '../bank-accounts/taxpayer';

/** The steps of the brokerage account wizard, each also the last part of its page's address. */
export const BrokerageAccountStep = {
  START: 'start',
  ACCOUNT_LOCATION: 'account-location',
  ACCOUNT_TYPE: 'account-type',
  ACCOUNT_DETAILS: 'account-details',
  BROKERAGE_DETAILS: 'brokerage-details',
  TAXPAYER_DETAILS: 'taxpayer-details',
  SUMMARY: 'summary',
  CONFIRMATION: 'confirmation',
} as const;

/** The calls of the wizard. */
export const BrokerageAccountEndpoint = {
  CONTROLLER: 'bankAccounts',
  LOCATION: 'get',
  DETAILS: 'details',
  BANK_DETAILS: 'bank',
  VERIFY: 'verify',
  TIN: 'tin',
  SUBMIT: 'save',
} as const;

export const BrokerageCountry = { GERMANY: 'DE', UNITED_STATES: 'US' } as const;

export interface BrokerageBank {
  bankCode?: string | null;
  bankName?: string | null;
  swiftId?: string | null;
  city?: string | null;
  address?: string | null;
  postalCode?: string | null;
  country?: Country | null;
}

export interface BrokerageBankAccount extends BankAccount {
  bank?: BrokerageBank | null;
  brokerEmail?: AnonymizableOfString | null;
  clearingInformation?: string | null;
  /** The name under which the SWIFT code is shown. */
  swiftIdLabel?: string | null;
}

/** What the calls of the wizard answer; each fills in some of it. */
export interface BrokerageAccountAnswer {
  bankAccount?: BrokerageBankAccount | null;
  countries?: Country[] | null;
  twoFaRequired?: boolean | null;
  allowedAccountBeneficiary?: AccountBeneficiaryType | null;
  readonlyAccountHolder?: boolean | null;
  joint?: boolean | null;
  /** Missing: the bank of the broker is not asked for. */
  enableBrokerageDetails?: boolean | null;
  transferBrokers?: { code: string; name: string }[] | null;
  enableEmailAddress?: boolean | null;
  clearingInformationLabel?: string | null;
  tinRequired?: boolean | null;
  tinInfo?: TinInfo | null;
  spouseTinInfo?: SpouseTinInfo | null;
  messages?: { entries?: ServerMessage[] | null } | null;
}
