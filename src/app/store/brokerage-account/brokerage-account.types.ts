import type { AccountBeneficiaryType } from '@app/base/enums';
import type { AnonymizableOfString, Country, ServerMessage } from '@app/base/types';
import type { BankAccount } from '../bank-accounts/bank-account';
import type { SpouseTinInfo, TinInfo } from '../bank-accounts/taxpayer';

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
