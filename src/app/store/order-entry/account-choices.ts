import type { TranslateService } from '@ngx-translate/core';
import { AccountType, PaymentMethod } from '@app/base/enums';
import { getDisplayValue } from '@app/base/helpers';
import type { AccountsForSelect } from '@app/interaction/lookup-list/accounts-for-select';
import { ListItemType, type LookupListItem } from '@app/interaction/lookup-list/lookup-list-item';
import type { BankAccount } from '../bank-accounts/bank-account';
import type { OrderEntryResponse } from './order-entry.types';
import { allowsCheckPayment, getPaymentMethodText } from './payment-methods';

/** Leaves the wizard for the bank accounts. */
const ADD_BANK_ACCOUNT = 'addBankAccount';

/** A single account at no bank leaves nothing to choose. */
export function generateAccountsForSelect(
  accounts: readonly BankAccount[],
  selectedId: string | null,
): AccountsForSelect {
  if (!accounts.length) {
    return { accountList: [], disabled: true, selectedId: null };
  }
  const isOnlyOne = accounts.length === 1 && accounts[0].bankName == null;
  return {
    accountList: accounts.map(toChoice),
    disabled: isOnlyOne,
    selectedId: isOnlyOne ? accounts[0].id : selectedId,
  };
}

function toChoice(account: BankAccount): LookupListItem {
  const { id, bankName, accountType, accountNumber, accountCurrency, accountName, presentableStatus } = account;
  const currency = accountType === AccountType.CASH ? accountCurrency?.code : null;
  return {
    code: id,
    title: bankName ?? getDisplayValue(accountName),
    subtitle: bankName == null ? '' : [getDisplayValue(accountNumber), currency].filter(Boolean).join(' • '),
    message: presentableStatus,
    disabled: account.selectable === false,
  };
}

function toMethodChoices(answer: OrderEntryResponse, translate: TranslateService): LookupListItem[] {
  return (answer.allowedPaymentMethods ?? []).map((method) => ({
    code: method.paymentMethod,
    title: method.displayPaymentMethod,
    subtitle: getPaymentMethodText(method, translate),
  }));
}

/** How money gets to the chosen cash account; without one, or without a method, nothing is to be chosen. */
export function toPaymentMethodOptions(
  answer: OrderEntryResponse,
  selectedCashAccountId: string | null,
  translate: TranslateService,
): LookupListItem[] | null {
  const hasChoice = !!answer.allowedPaymentMethods?.length && !allowsCheckPayment(answer.cashAccounts);
  return answer.cashAccounts && selectedCashAccountId && hasChoice ? toMethodChoices(answer, translate) : null;
}

/** How money gets to somebody without a cash account. */
export function toCheckPaymentOptions(
  answer: OrderEntryResponse,
  translate: TranslateService,
): AccountsForSelect | null {
  if (!answer.allowedPaymentMethods || !allowsCheckPayment(answer.cashAccounts)) {
    return null;
  }
  const methods = toMethodChoices(answer, translate).map((choice) =>
    choice.code === PaymentMethod.DEPOSIT
      ? { ...choice, disabled: true, message: 'orderEntry.text.BankAccountRequired' }
      : choice,
  );
  const addAccount: LookupListItem = {
    type: ListItemType.ACTION,
    code: ADD_BANK_ACCOUNT,
    title: 'orderEntry.button.MissingAccountAdd',
    iconName: 'add-circle',
  };
  return { accountList: [...methods, addAccount], disabled: false };
}
