/**
 * Sorts type names into prices, values and quantities by exact lookup, and counts as numbers these
 * three groups plus Number itself. A missing name is looked up as an empty text and belongs to
 * none.
 */
const PRICES = new Set(['Price', 'DatedPrice', 'NamedPrice', 'SharePrice']);
const VALUES = new Set(['Value', 'DatedValue', 'NamedValue', 'AppreciableValue', 'RecurringValue']);
const QUANTITIES = new Set(['Quantity', 'NamedQuantity', 'ValuedQuantity', 'DescriptiveQuantity', 'TimeRange']);

type TypeName = string | null | undefined;

export function IsPrice(typeName: TypeName): boolean {
  return PRICES.has(typeName ?? '');
}

export function IsValue(typeName: TypeName): boolean {
  return VALUES.has(typeName ?? '');
}

export function IsQuantity(typeName: TypeName): boolean {
  // Beyond the listed names, whatever begins with QuantityOf or DescriptiveQuantityOf counts.
  return QUANTITIES.has(typeName ?? '') || /^(Descriptive)?QuantityOf/.test(typeName ?? '');
}

export function IsNumber(typeName: TypeName): boolean {
  return typeName === 'Number' || IsPrice(typeName) || IsValue(typeName) || IsQuantity(typeName);
}
