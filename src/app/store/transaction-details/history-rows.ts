import { formatNamesWithAddress, formatPersonName, joined, ToString } from '@app/base/formatting';
import type { TemplateListItem } from '@app/interaction/display/template-list-item';
import {
  CheckEventType,
  DistributionType,
  TransferStatus,
  type DistributionAccount,
  type PaymentEvent,
  type TransactionDetails,
  type TransferEvent,
} from './transaction-details.types';

export const HistoryFeedbackIcon = {
  SUCCESS: 'feedback-success',
  WARNING: 'feedback-warning',
  SUCCESS_COMPLETE: 'feedback-success-complete',
} as const;

export interface DetailLine {
  label?: string | null;
  /** May hold markup. */
  value?: unknown;
}

/** One event on the way of money or shares to the participant. */
export interface HistoryRow extends Omit<TemplateListItem, 'details'> {
  /** A line without a value is a heading. */
  details: DetailLine[];
  data:
    | { type: typeof DistributionType.TRANSFER; event: TransferEvent }
    | { type: typeof DistributionType.PAYMENT; event: PaymentEvent };
}

const successfulTransfers: readonly unknown[] = [
  TransferStatus.SETTLED,
  TransferStatus.PROCESSING,
  TransferStatus.PENDING,
];

const checkIcons: Partial<Record<CheckEventType, string>> = {
  [CheckEventType.ISSUE]: HistoryFeedbackIcon.SUCCESS,
  [CheckEventType.REISSUE]: HistoryFeedbackIcon.SUCCESS,
  [CheckEventType.CANCEL]: HistoryFeedbackIcon.WARNING,
  [CheckEventType.ESCHEAT]: HistoryFeedbackIcon.WARNING,
  [CheckEventType.PRESENT]: HistoryFeedbackIcon.SUCCESS_COMPLETE,
};

export function buildTransferHistory({ transferHistory }: TransactionDetails): HistoryRow[] {
  return (transferHistory?.events ?? []).map((event) => {
    const { title, date, status, label, reason, account } = event;
    return {
      title,
      value: date,
      icon: successfulTransfers.includes(status) ? HistoryFeedbackIcon.SUCCESS : HistoryFeedbackIcon.WARNING,
      details: [
        { label },
        { label: reason?.name, value: reason?.value },
        { label: account?.name, value: accountText(account?.value) },
      ].filter((line) => line.label),
      data: { type: DistributionType.TRANSFER, event },
    };
  });
}

export function buildPaymentHistory({ paymentHistory }: TransactionDetails): HistoryRow[] {
  return (paymentHistory?.payments ?? [])
    .flatMap((payment) => payment?.events ?? [])
    .filter((event) => !!event)
    .map((event) => ({
      title: event.title,
      value: event.valueDate?.value,
      icon: paymentIcon(event),
      details: paymentLines(event).filter(({ label, value }) => label && value != null && value !== ''),
      data: { type: DistributionType.PAYMENT, event },
    }));
}

function paymentIcon({ checkEventType, status }: PaymentEvent): string | null {
  if (checkEventType) {
    return checkIcons[checkEventType] ?? null;
  }
  return status === 'SENT' ? HistoryFeedbackIcon.SUCCESS : HistoryFeedbackIcon.WARNING;
}

function paymentLines(event: PaymentEvent): DetailLine[] {
  const { amount, comments, account, deliveryAddress, participantName, jointHolderName } = event;
  const receiver = formatPersonName(participantName?.value);
  return [
    { label: amount?.name, value: amount?.value },
    { label: comments?.name, value: comments?.value },
    { label: account?.name, value: accountText(account?.value, true) },
    {
      label: deliveryAddress?.name,
      value: deliveryAddress && formatNamesWithAddress(receiver, deliveryAddress.value, jointHolderName?.value),
    },
  ];
}

function accountText(account: DistributionAccount | null | undefined, withCurrency = false): string {
  if (!account) {
    return '';
  }
  const bank = account.bankName || ToString(account.accountName);
  return joined(
    [withCurrency ? joined([bank, account.accountCurrency], ' • ') : bank, account.accountNumber],
    ' <br> ',
  );
}
