import { SetFormPristine, ResetForm } from '@ngxs/form-plugin';

/** Where the store keeps the forms of an order. */
export const ORDER_TYPE_FORM = 'orderEntry.orderTypeDetails.orderTypeForm';
export const TRADING_LOCATION_FORM = 'orderEntry.orderTypeDetails.selectedTradingLocationForm';
export const ORDER_QUANTITY_FORM = 'orderEntry.orderQuantityDetails.orderQuantityForm';
export const ORDER_INDIVIDUAL_FORM = 'orderEntry.orderQuantityDetails.orderIndividualForm';
export const ACCOUNTS_FORM = 'orderEntry.orderAccountSelection.accountsForm';

/** Gives a form its first values again. */
export function resetForm(path: string, value: object): object[] {
  return [new ResetForm({ path, value }), new SetFormPristine(path)];
}

/** The value of a number field, which is a text while it is typed; null when there is none. */
export function toNumber(value: unknown): number | null {
  if (value == null || String(value).trim() === '') {
    return null;
  }
  const number = Number(value);
  return Number.isNaN(number) ? null : number;
}
