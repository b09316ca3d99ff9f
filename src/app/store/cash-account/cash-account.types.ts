import type { AccountEditOutcome } from '@app/base/enums';
import type { Country, Currency, ServerMessage } from '@app/base/types';
import type { DynamicFormField } from '@app/interaction/server-form';

interface Messages {
  messages?: { entries?: ServerMessage[] | null } | null;
}

export type FieldGroups = Record<string, DynamicFormField[] | null>;

/** Where accounts may be held, and in which currencies. */
export interface PaymentOptionsAnswer extends Messages {
  countryCurrencies?: { code: string; name: string; currencies?: { code: string; name: string }[] | null }[] | null;
  bankAccount?: {
    country?: Country | null;
    currency?: Currency | null;
    ffcSelected?: boolean | null;
    correspondentSelected?: boolean | null;
  } | null;
  twoFaRequired?: boolean | null;
}

/** Describes the form of the next step. */
export interface CashAccountAnswer extends Messages {
  bankAccount?: { fields?: FieldGroups | null; country?: Country | null; currency?: Currency | null } | null;
}

export interface SavedCashAccountAnswer extends Messages {
  outcome?: AccountEditOutcome | null;
}
