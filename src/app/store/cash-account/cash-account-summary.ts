import { getDisplayValue } from '@app/base/helpers';
import { toFormSectionField, type DynamicFormField } from '@app/interaction/server-form';
import type { SummaryEntry, SummarySection } from '../bank-accounts/summary-section';
import { CashAccountFieldGroup as Group } from './cash-account-endpoint';
import type { CashAccountAnswer } from './cash-account.types';

export function getCashAccountSummary({ bankAccount }: CashAccountAnswer): SummarySection[] {
  const { country, currency, fields } = bankAccount ?? {};
  const entriesOf = (...groups: string[]): SummaryEntry[] =>
    Object.entries(fields ?? {})
      .filter(([key]) => groups.includes(key))
      .flatMap(([, group]) => group ?? [])
      .map((field) => ({ label: field.label ?? '', value: getFieldText(field) }))
      .filter(({ value }) => value);
  const sections = [
    {
      title: 'bankAccounts.title.CashAccountLocation',
      entries: [
        { label: 'bankAccounts.label.SelectCountry', value: country?.name ?? '' },
        { label: 'bankAccounts.label.AccountCurrency', value: currency?.name ?? '' },
      ],
    },
    {
      title: 'bankAccounts.title.AccountDetails',
      entries: [
        ...entriesOf(Group.FURTHER_CREDIT_ACCOUNT, Group.CORRESPONDENT_BANK),
        ...entriesOf(Group.ACCOUNT_NUMBERS, Group.BANK_CODES, Group.OTHERS),
      ],
    },
    { title: 'bankAccounts.title.BankDetails', entries: entriesOf(Group.BANK_DETAILS) },
    { title: 'bankAccounts.title.BeneficiaryAddress', entries: entriesOf(Group.BENEFICIARY_DETAILS) },
  ];
  return sections.filter(({ title, entries }) => entries.length || title !== 'bankAccounts.title.BankDetails');
}

/** A choice shows by its name, not by its code. */
function getFieldText(field: DynamicFormField): string {
  const choice = toFormSectionField(field).items?.find(({ code }) => code === field.value);
  return choice?.title ?? getDisplayValue(field);
}
