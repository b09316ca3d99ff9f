import {
  AnonymizableOf,
  Country,
  Currency,
  DateRange,
  DescriptiveData,
  GetType,
  NamedType,
  Option,
  PresentableBankAccount,
  PresentableDate,
  ValueWrapper,
} from '../types';
import { moneyText, quantityText, recurringText, unitText } from './amounts';
import { FormatDate, FormatDateTime, FormatTime } from './dates';
import { FormatBoolean, FormatNumber } from './numbers';

/** For a number its precision; for money 1 or true asks for the short form in millions and billions. */
export type DisplayFlag = number | boolean | null;

type DisplayRule = (value: never, flag?: DisplayFlag) => string;

const rules: [names: RegExp, rule: DisplayRule][] = [
  [/^Null$/, () => ''],
  [/^String$/, (text: string) => text.toString()],
  [/^Date$/, (date: Date) => FormatDate(date)],
  [/^Number$/, (number: number, flag) => FormatNumber(Number(number), typeof flag === 'number' ? flag : null)],
  [/^Boolean$/, (value: boolean) => FormatBoolean(value)],
  [/^Array$/, (list: unknown[]) => `[${list.length}]`],
  [/^ValueWrapper(Of|$)/, (wrapper: ValueWrapper) => GetString(wrapper.value)],
  [/^(Unit|TimeUnit|ProductTypeUnit)/, unitText],
  [
    /^((Descriptive)?QuantityOf.*|Quantity|AppreciableValue|TimeRange|ValuedQuantity|NamedQuantity|DescriptiveQuantity)$/,
    quantityText,
  ],
  [/^(Value|DatedValue|NamedValue|Price|DatedPrice|NamedPrice|SharePrice|DatedDualPrice)$/, moneyText],
  [/^RecurringValue$/, recurringText],
  [/^AnonymizableOf/, (masked: AnonymizableOf<unknown>) => masked.displayValue || GetString(masked.value)],
  [
    /^(GenericUnit|Country)$/,
    (place: Country) =>
      (place.name ?? '')
        .split(',')
        .map((part) => part.trim())
        .join(', '),
  ],
  [/^Currency$/, (currency: Currency) => currency.symbol || currency.code || ''],
  [/^DescriptiveData$/, (description: DescriptiveData) => GetString(description.data)],
  [/^(DescriptiveType|NamedType)$/, (named: NamedType) => GetString(named.name)],
  [/^PresentableDate$/, presentableDateText],
  [/^BankAccount$/, bankAccountText],
  [/^DateRange$/, (range: DateRange) => joined([range.from, range.to], ' - ')],
  [/^Option(Of|$)/, optionText],
];
const ruleOfType = new Map<string, DisplayRule>();

/** The text by which the participant sees a value: amounts with their currency, masked values masked, and so on. */
export function GetString(value: unknown, flag?: DisplayFlag): string {
  const typeName = GetType(value);
  let rule = ruleOfType.get(typeName);
  if (!rule) {
    rule = rules.find(([names]) => names.test(typeName))?.[1] ?? String;
    ruleOfType.set(typeName, rule);
  }
  return rule(value as never, flag);
}

export { GetString as ToString };

/** The display texts of the values that have one. */
export function joined(values: readonly unknown[], separator: string): string {
  return values
    .map((value) => GetString(value))
    .filter((text) => text)
    .join(separator);
}

function presentableDateText({ date, presentation }: PresentableDate): string {
  if (presentation === 'DATETIME') {
    return FormatDateTime(date);
  }
  return presentation === 'TIME' ? (FormatTime(date) ?? '') : FormatDate(date);
}

function bankAccountText(account: PresentableBankAccount): string {
  const name = account.bankName
    ? joined([account.bankName, account.accountNumber, account.accountCurrency], ' / ')
    : GetString(account.accountName);
  return account.presentableStatus ? `${name} ${account.presentableStatus}` : name;
}

function optionText(option: Option<unknown>): string {
  const text = GetString(option.name ?? option.value);
  return text && option.description ? `${text}<br>${option.description}` : text;
}
