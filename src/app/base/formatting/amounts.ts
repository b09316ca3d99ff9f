import { Amount, Currency, GetType, RecurringValue, Unit } from '../types';
import { FormatCurrency, FormatNumber } from './numbers';

/** An amount of money: its own precision counts when it has one, else that of its currency. */
export function moneyText(value: Amount, flag?: number | boolean | null): string {
  const currency = value.unit as Currency | null | undefined;
  const abbreviate = flag === 1 || flag === true;
  if (!currency) {
    return FormatNumber(value.amount, value.precision, abbreviate);
  }
  const precision = value.precision && value.precision > 0 ? value.precision : currency.precision;
  return FormatCurrency(value.amount, currency.symbol || currency.code, precision || undefined, abbreviate);
}

/** A number with its unit: "12.5%", "12.5 shares". */
export function quantityText(quantity: Amount): string {
  const unit = quantity.unit;
  if (unit && GetType(unit) === 'Currency') {
    return moneyText(quantity);
  }
  return numberWithUnit(quantity, unit ? unitText(unit) : '');
}

function numberWithUnit(quantity: Amount, unit: string): string {
  const number = FormatNumber(quantity.amount, quantity.precision);
  return number && unit.length > 1 ? `${number} ${unit}` : number && number + unit;
}

export function unitText(unit: Unit): string {
  return unit.shortName ?? unit.name ?? '';
}

/** An amount that comes again: "CHF 100.00/Month", "CHF 100.00/3 Months". */
export function recurringText(value: RecurringValue): string {
  const { amount, frequency } = value;
  if (amount === null || amount === undefined) {
    return frequency ? quantityText(frequency) : '';
  }
  if (!frequency) {
    return quantityText(value);
  }
  const unitName = frequency.unit?.name ?? '';
  return `${moneyText(value)}/${frequency.amount === 1 ? unitName : numberWithUnit(frequency, unitName)}`;
}
