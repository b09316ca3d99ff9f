/** A record of the server; its "$type" names what it is. */
export interface ServerRecord {
  $type?: string;
}

/** Names an entity in a request. */
export interface EntityIdentifier {
  $type: 'EntityIdentifier';
  id: string;
}

/** A value that the server may show in a masked form only; a new value travels without a masked text. */
export interface AnonymizableOf<T> extends ServerRecord {
  value?: T | null;
  displayValue?: string | null;
}
export type AnonymizableOfString = AnonymizableOf<string>;
export type AnonymizableOfDate = AnonymizableOf<Date>;

export interface Currency extends ServerRecord {
  code?: string | null;
  symbol?: string | null;
  /** 10 to the power of the decimals, as in every amount. */
  precision?: number | null;
  name?: string | null;
}

export interface Unit extends ServerRecord {
  code?: string | null;
  name?: string | null;
  shortName?: string | null;
}

/** A number of something; `precision` is 10 to the power of the decimals shown. */
export interface Amount<U extends ServerRecord = Currency | Unit> extends ServerRecord {
  amount: number;
  precision?: number | null;
  unit?: U | null;
}

export type Price = Amount<Currency>;
export interface DatedPrice extends Price {
  date?: Date | null;
}
export interface NamedPrice extends Price {
  name?: string | null;
}
export type SharePrice = DatedPrice;

export type Value = Amount<Currency>;
export interface DatedValue extends Value {
  date?: Date | null;
}
export interface NamedValue extends Value {
  name?: string | null;
}

export type Quantity = Amount;
export interface NamedQuantity extends Quantity {
  name?: string | null;
}
export type TimeRange = Amount<Unit>;

export interface RecurringValue extends Value {
  frequency?: TimeRange | null;
}

export interface PresentableDate extends ServerRecord {
  date?: Date | null;
  presentation?: 'DATE' | 'DATETIME' | 'TIME' | null;
}

export interface DateRange extends ServerRecord {
  from?: Date | null;
  to?: Date | null;
}

export interface Option<T = string> extends ServerRecord {
  name?: string | null;
  value?: T | null;
  description?: string | null;
}

export interface ValueWrapper<T = unknown> extends ServerRecord {
  value?: T | null;
}

export interface DescriptiveData<T = unknown> extends ServerRecord {
  data?: T | null;
}

export interface NamedType extends ServerRecord {
  name?: string | null;
}

export interface Country extends ServerRecord {
  code: string;
  name: string;
  /** "+" and the calling code; the client adds it to the countries it receives. */
  phonePrefixCode?: string;
}

/** The fields of a bank account that its display text is made of. */
export interface PresentableBankAccount extends ServerRecord {
  bankName?: string | null;
  accountNumber?: AnonymizableOfString | string | null;
  accountCurrency?: Currency | null;
  accountName?: AnonymizableOfString | string | null;
  presentableStatus?: string | null;
}

export interface PostalAddress extends ServerRecord {
  street?: (string | null)[] | null;
  city?: string | null;
  postalCode?: string | null;
  region?: string | null;
  country?: { code?: string | null; name?: string | null } | null;
}

export interface PersonName extends ServerRecord {
  firstName?: AnonymizableOfString | string | null;
  middleName?: AnonymizableOfString | string | null;
  lastName?: AnonymizableOfString | string | null;
}
