import type { TranslateService } from '@ngx-translate/core';
import { formatNamesWithAddress, ToString } from '@app/base/formatting';
import type { AllowedPaymentMethod, CheckPaymentInfo, OrderEntryAccountList } from './order-entry.types';

/** The fee and the delivery of a payment method, each null when unknown; a translation key or a ready text. */
export function describePaymentMethod({
  estimatedFee,
  estimatedDelivery,
}: AllowedPaymentMethod): [fee: string | null, delivery: string | null] {
  const fee = estimatedFee?.amount === 0 ? 'orderEntry.text.Free' : ToString(estimatedFee);
  return [estimatedFee ? fee : null, estimatedDelivery ?? null];
}

export function getPaymentMethodText(method: AllowedPaymentMethod, translate: TranslateService): string {
  return describePaymentMethod(method)
    .filter((part) => part !== null && part !== '')
    .map((part) => translate.instant(part as string) as string)
    .join(' • ');
}

/** Where a check is sent, as markup. */
export function getCheckAddress(fullName: string | null, info: CheckPaymentInfo | null | undefined): string {
  return formatNamesWithAddress(fullName, info?.deliveryAddress, info?.jointHolderName);
}

/** A check is the way for those who have no account. */
export function allowsCheckPayment(accounts: OrderEntryAccountList | null | undefined): boolean {
  return !!accounts?.allowCheckPayment && !accounts.entries?.length;
}
