import type { NamedType, Option, PersonName, PostalAddress, Quantity, ServerMessage } from '@app/base/types';
import type { LookupListItem } from '@app/interaction/lookup-list/lookup-list-item';
import type { DynamicForm } from '@app/interaction/server-form';
import type { BankAccount } from '../bank-accounts/bank-account';

/** What a transaction brings the participant: money or shares. */
export const DistributionType = { PAYMENT: 'PAYMENT', TRANSFER: 'TRANSFER' } as const;
export type DistributionType = (typeof DistributionType)[keyof typeof DistributionType];

export const TransferStatus = {
  REJECTED: 'REJECTED',
  RETURNED: 'RETURNED',
  CANCELLED: 'CANCELLED',
  PROCESSING: 'PROCESSING',
  PENDING: 'PENDING',
  SETTLED: 'SETTLED',
} as const;
export type TransferStatus = (typeof TransferStatus)[keyof typeof TransferStatus];

export const CheckEventType = {
  CANCEL: 'CANCEL',
  ESCHEAT: 'ESCHEAT',
  ISSUE: 'ISSUE',
  REISSUE: 'REISSUE',
  PRESENT: 'PRESENT',
} as const;
export type CheckEventType = (typeof CheckEventType)[keyof typeof CheckEventType];

/** The codes of the two rows beside the accounts of a pending distribution. */
export const FixIssueOption = { EDIT: 'edit', ADD: 'add' } as const;

interface MessageList {
  entries?: readonly ServerMessage[] | null;
}

/** An account with the address of its bank. */
export interface DistributionAccount extends BankAccount {
  address1?: string | null;
  postalCode?: string | null;
  city?: string | null;
  countryName?: string | null;
}

/** Money or shares that did not reach the participant yet. */
export interface PendingDistributionAnswer {
  type: DistributionType;
  transactionId: string;
  accounts?: { entries?: readonly DistributionAccount[] | null; allowNew?: boolean | null } | null;
  showEditOption?: boolean | null;
  showCancelOption?: boolean | null;
  /** Entered since the distribution failed. */
  latestBankAccount?: DistributionAccount | null;
  /** The one that the distribution failed with. */
  invalidBankAccount?: { id: string } | null;
  messages?: MessageList | null;
}

export interface PendingDistribution extends PendingDistributionAnswer {
  pendingPayment: boolean;
  pendingTransfer: boolean;
  /** What the participant can do about the account. */
  actionListItems: LookupListItem[];
}

export interface TransactionDocument {
  id: string;
  name?: string | null;
  /** ORDER_CONFIRMATION, DIVIDENDS, EXT_TAX_STATEMENT and whatever else there is a text for. */
  documentType?: string | null;
  language?: { code?: string | null; nativeName?: string | null } | null;
}

export interface TransferEvent {
  title?: string | null;
  date?: Date | null;
  status?: TransferStatus | null;
  label?: string | null;
  reason?: Option<unknown> | null;
  account?: Option<DistributionAccount> | null;
}

export interface PaymentEvent {
  title?: string | null;
  valueDate?: { value?: Date | null } | null;
  status?: string | null;
  /** Only of payments by check. */
  checkEventType?: CheckEventType | null;
  amount?: Option<unknown> | null;
  comments?: Option<unknown> | null;
  account?: Option<DistributionAccount> | null;
  deliveryAddress?: Option<PostalAddress> | null;
  participantName?: { value?: PersonName | null } | null;
  jointHolderName?: { value?: PersonName | null } | null;
}

export interface SummaryDetail {
  name: string;
  description?: string | null;
  value?: unknown;
  details?: readonly { name: string; value?: unknown }[] | null;
}

export interface ProceedsLine {
  name: string;
  value?: unknown;
  description?: string | null;
}

export type TableEntries = readonly Readonly<Record<string, unknown>>[] | null;

export interface TableColumns {
  columns?: readonly { attributeName: string; displayName: string; visible?: boolean | null }[] | null;
}

/** One transaction in full. */
export interface TransactionDetails {
  id: string;
  transactionType?: NamedType | null;
  quantity?: Quantity | null;
  status?: string | null;
  orderStatus?: string | null;
  orderEntryDate?: Date | null;
  cancellable?: boolean | null;
  /** How the participant pays for the order. */
  paymentInstruction?: DynamicForm | null;
  financialInstitution?: { footnote?: string | null } | null;
  messages?: MessageList | null;
  /** Only the first is shown. */
  pendingDistributions?: readonly PendingDistributionAnswer[] | null;
  orderConfirmations?: readonly TransactionDocument[] | null;
  transferHistory?: { events?: readonly TransferEvent[] | null } | null;
  paymentHistory?: { payments?: readonly ({ events?: readonly PaymentEvent[] | null } | null)[] | null } | null;
  tradeItems?: { entries?: TableEntries; tableMetaData?: TableColumns | null } | null;
  orderResponses?: { entries?: TableEntries; metaData?: TableColumns | null } | null;
  summaryInfo?: { details?: readonly SummaryDetail[] | null; totals?: readonly ProceedsLine[] | null } | null;
}
