import type { TranslateService } from '@ngx-translate/core';
import { PaymentMethod } from '@app/base/enums';
import { toAccountListItem, type BankAccount } from '../bank-accounts/bank-account';
import type { OrderEntryAccountList, OrderEntryResponse } from './order-entry.types';
import { allowsCheckPayment, getCheckAddress, getPaymentMethodText } from './payment-methods';

/** Texts are translation keys or markup. */
export interface DeliveryEntry {
  title: string | null;
  text: string | null;
  message?: string | null;
}

export interface DeliverySection {
  /** Translation key. */
  entityName: string;
  entries: DeliveryEntry[];
}

const CASH = 'orderEntry.label.CashWillBeSentTo';
const SHARES = 'orderEntry.label.SharesWillBeSentTo';
const INITIATION = 'orderEntry.label.PaymentMethodInitiation';

/** Where the shares and the money of a reviewed order go. */
export function toDeliverySections(
  answer: OrderEntryResponse,
  participantName: string | null,
  translate: TranslateService,
): DeliverySection[] {
  const { depotAccounts, cashAccounts } = answer;
  const sections: DeliverySection[] = [];
  if (depotAccounts?.entries?.length) {
    sections.push({ entityName: SHARES, entries: toAccountEntries(depotAccounts) });
  }
  if (cashAccounts?.entries?.length) {
    const entries = [...toAccountEntries(cashAccounts), ...toPaymentEntries(answer, translate)];
    sections.push({ entityName: CASH, entries });
  }
  if (allowsCheckPayment(cashAccounts)) {
    sections.push({ entityName: CASH, entries: toCheckEntries(answer, participantName) });
  }
  return sections.filter(({ entries }) => entries.length);
}

/** The account that a reviewed order names. */
export function getChosenAccount(list: OrderEntryAccountList | null | undefined): BankAccount | undefined {
  return list?.entries?.length === 1 ? list.entries[0] : list?.entries?.find(({ id }) => id === list.selectedId);
}

function toAccountEntries(accounts: OrderEntryAccountList): DeliveryEntry[] {
  const account = getChosenAccount(accounts);
  if (!account) {
    return [];
  }
  const { title, subtitle } = toAccountListItem(account);
  return [{ title, text: subtitle ?? null }];
}

function toPaymentEntries(answer: OrderEntryResponse, translate: TranslateService): DeliveryEntry[] {
  const method = answer.allowedPaymentMethods?.find(({ paymentMethod }) => paymentMethod === answer.paymentMethod);
  return method
    ? [{ title: method.displayPaymentMethod, text: getPaymentMethodText(method, translate), message: INITIATION }]
    : [];
}

function toCheckEntries({ group, allowedPaymentMethods }: OrderEntryResponse, name: string | null): DeliveryEntry[] {
  const check = allowedPaymentMethods?.find(({ paymentMethod }) => paymentMethod === PaymentMethod.CHECK);
  return [
    { title: null, text: getCheckAddress(name, group?.checkPaymentInfo) },
    { title: 'orderEntry.label.ViaCheck', text: check?.estimatedDelivery ?? null, message: INITIATION },
  ];
}
