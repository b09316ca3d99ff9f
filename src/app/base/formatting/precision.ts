/** The precision of an amount as 10 to the power of its decimals; a value below 1 is the size of a step. */
export function multiplierOf(precision: number): number {
  const size = Math.abs(precision);
  return size >= 1 ? size : multiplierOfDigits(size);
}

/** 10 to the power of the decimals that a number is written with. */
export function multiplierOfDigits(number: number): number {
  const [digits, exponent] = String(number).split('e');
  return 10 ** Math.max(0, (digits.split('.')[1]?.length ?? 0) - Number(exponent ?? 0));
}
