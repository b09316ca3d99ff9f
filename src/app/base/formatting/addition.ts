import { Amount, DeepCopy, Equals } from '../types';
import { multiplierOf, multiplierOfDigits } from './precision';

type Addend = number | Amount | null | undefined;
type Addends = Addend | readonly Addend[];

/**
 * Adds numbers, or amounts of one unit, exactly to the finest decimal among them. The sum of an amount is a copy of it
 * with the summed number; amounts of different units have no sum. An amount without a number adds nothing, and only
 * such amounts have none in sum.
 */
export function Add(value: number, other?: Addends, skipUnitTest?: boolean): number | null;
export function Add<T extends Amount>(value: T, other?: Addends): T | null;
export function Add<T>(value: T, other?: Addends): T;
export function Add(value: unknown, other?: Addends, skipUnitTest = false): unknown {
  if (other === null || other === undefined) {
    return value;
  }
  if (typeof value === 'number') {
    return addToNumber(value, other, skipUnitTest);
  }
  return isAmount(value) ? addToAmount(value, other) : value;
}

function isAmount(value: unknown): value is Amount {
  if (typeof value !== 'object' || value === null || !('amount' in value)) {
    return false;
  }
  return value.amount === null || typeof value.amount === 'number';
}

function present(other: Addends): (number | Amount)[] {
  const list = Array.isArray(other) ? (other as readonly Addend[]) : [other as Addend];
  return list.filter((addend) => addend !== null && addend !== undefined);
}

function addToNumber(value: number, other: Addends, skipUnitTest: boolean): number | null {
  const addends = present(other);
  const [firstUnit, ...units] = addends.flatMap((addend) => (typeof addend === 'number' ? [] : (addend.unit ?? [])));
  if (!skipUnitTest && units.some((unit) => !Equals(unit, firstUnit))) {
    return null;
  }
  const sum = addends.reduce<number>((total, addend) => total + numberOf(addend), 0) + value;
  const scale = Math.max(scaleOf(value), ...addends.map(scaleOf));
  return Math.round(sum * scale) / scale;
}

function addToAmount(value: Amount, other: Addends): Amount | null {
  const addends = present(other);
  const listed = addends.filter((addend) => typeof addend !== 'number');
  const code = unitCode(value);
  if (listed.some((addend) => addend.unit && unitCode(addend) !== code)) {
    return null;
  }
  if (![value, ...addends].some(hasNumber)) {
    return value;
  }
  const amount = addToNumber(numberOf(value), other, !!code);
  if (amount === null) {
    return null;
  }
  const finest = Math.max(precisionOf(value), ...listed.map(precisionOf));
  return { ...DeepCopy(value), amount, precision: finest || precisionOfUnit(value) || scaleOf(amount) };
}

function unitCode({ unit }: Amount): string | null {
  return (unit as { code?: string | null } | null | undefined)?.code ?? null;
}

function precisionOfUnit({ unit }: Amount): number {
  return (unit as { precision?: number | null } | null | undefined)?.precision ?? 0;
}

function numberOf(addend: number | Amount): number {
  return typeof addend === 'number' ? addend : Number(addend.amount ?? 0);
}

function hasNumber(addend: number | Amount): boolean {
  return typeof addend === 'number' || (addend.amount ?? null) !== null;
}

/** 10 to the power of the decimals: of the amount's precision, else of the digits the number has. */
function scaleOf(addend: number | Amount): number {
  return (typeof addend !== 'number' && precisionOf(addend)) || multiplierOfDigits(numberOf(addend));
}

function precisionOf({ precision }: { precision?: number | null }): number {
  return precision ? multiplierOf(precision) : 0;
}
