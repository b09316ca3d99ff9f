import { inject, Injectable } from '@angular/core';
import { Action, Selector, State, type StateContext } from '@ngxs/store';
import type { Observable } from 'rxjs';
import { getDisplayValue } from '@app/base/helpers';
import type { ServerMessage } from '@app/base/types';
import { loadInto } from '@app/server/errors/load-into';
import { WebApiService } from '@app/server/web-api/web-api.service';
import { toFormSectionField, type DynamicFormData, type DynamicFormField } from '@app/interaction/server-form';
import type { SummaryEntry, SummarySection } from '../bank-accounts/summary-section';
import { toCashAccountFieldset, type CashAccountAnswer } from './cash-account-forms';
import { CashAccountEndpoint as Endpoint, CashAccountFieldGroup as Group } from './cash-account-wizard';

/** Brings the values of the step before. */
export class CashAccountRequestCashAccountSummary {
  static readonly type = '[Cash Account] Request Cash Account Summary';
  constructor(public readonly data: DynamicFormData) {}
}

export interface CashAccountSummaryStateModel {
  details: SummarySection[] | null;
  /** The whole answer; saving names its country and currency once more. */
  bankAccount: CashAccountAnswer | null;
  messages: ServerMessage[] | null;
}

type Model = CashAccountSummaryStateModel;

/** The cash account as the server has understood it. */
@State<Model>({ name: 'cashAccountSummary', defaults: { details: null, bankAccount: null, messages: null } })
@Injectable()
export class CashAccountSummaryState {
  private readonly webApi = inject(WebApiService);

  @Selector()
  static getMessages({ messages }: Model): ServerMessage[] | null {
    return messages;
  }

  @Selector()
  static getSummaryDetails({ details }: Model): SummarySection[] | null {
    return details;
  }

  @Selector()
  static getCashAccountDetails({ bankAccount }: Model): CashAccountAnswer | null {
    return bankAccount;
  }

  @Action(CashAccountRequestCashAccountSummary)
  requestCashAccountSummary(
    context: StateContext<Model>,
    { data }: CashAccountRequestCashAccountSummary,
  ): Observable<unknown> {
    const payload = toCashAccountFieldset(data);
    return this.webApi.post<CashAccountAnswer>(Endpoint.CONTROLLER, Endpoint.SUMMARY, payload).pipe(
      loadInto(
        this,
        context,
        (bankAccount) => ({
          bankAccount,
          details: getCashAccountSummary(bankAccount),
          messages: bankAccount.messages?.entries ?? null,
        }),
        { expects: 'bankAccount' },
      ),
    );
  }
}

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
