import { countries } from '../globalization/countries.ts';

type Texts = [en: string, de: string];

export interface FieldRule {
  label: Texts;
  description?: Texts;
  optional?: boolean;
  maxLength?: number;
  /** What the value must look like, without spaces. */
  pattern?: RegExp;
  mistake?: Texts;
  members?: (language: string) => Record<string, string>;
}

const accountTypes: Record<string, Record<string, string>> = {
  en: { CHECKING: 'Checking account', SAVINGS: 'Savings account' },
  de: { CHECKING: 'Girokonto', SAVINGS: 'Sparkonto' },
};

const swift = {
  maxLength: 11,
  pattern: /^[A-Z]{6}\w{2}(\w{3})?$/i,
  mistake: ['A SWIFT code has 8 or 11 characters.', 'Ein SWIFT-Code hat 8 oder 11 Zeichen.'] as Texts,
};

/** Everything that a bank may need of a cash account, by the name of the field. */
export const cashFields: Record<string, FieldRule> = {
  IBAN: {
    label: ['IBAN', 'IBAN'],
    description: ['You will find it on your bank statement.', 'Sie finden sie auf Ihrem Kontoauszug.'],
    maxLength: 42,
    mistake: ['This is no valid IBAN of this country.', 'Dies ist keine gültige IBAN dieses Landes.'],
  },
  ACCOUNT_NUMBER: {
    label: ['Account number', 'Kontonummer'],
    maxLength: 17,
    pattern: /^\d{4,17}$/,
    mistake: ['An account number has 4 to 17 digits.', 'Eine Kontonummer hat 4 bis 17 Ziffern.'],
  },
  SORT_CODE: {
    label: ['Sort code', 'Sort Code'],
    maxLength: 8,
    pattern: /^\d{6}$/,
    mistake: ['A sort code has 6 digits.', 'Ein Sort Code hat 6 Ziffern.'],
  },
  ROUTING_NUMBER: {
    label: ['Routing number (ABA)', 'Bankleitzahl (ABA)'],
    maxLength: 9,
    pattern: /^\d{9}$/,
    mistake: ['A routing number has 9 digits.', 'Eine ABA-Nummer hat 9 Ziffern.'],
  },
  ACCOUNT_NAME: {
    label: ['Account holder', 'Kontoinhaber/in'],
    description: ['Exactly as shown on your bank statement', 'Genau wie auf Ihrem Kontoauszug'],
    maxLength: 70,
  },
  ACCOUNT_TYPE: {
    label: ['Type of account', 'Art des Kontos'],
    members: (language) => accountTypes[language] ?? accountTypes.en,
  },
  BANK_PHONE: { label: ['Phone number of the bank', 'Telefonnummer der Bank'], optional: true },
  FFC_ACCOUNT_NUMBER: {
    label: ['Number of the institution’s account', 'Nummer des Kontos des Instituts'],
    maxLength: 34,
  },
  FFC_ACCOUNT_NAME: { label: ['Name of the institution’s account', 'Name des Kontos des Instituts'], maxLength: 70 },
  CORRESPONDENT_SWIFT: {
    label: ['SWIFT code of the correspondent bank', 'SWIFT-Code der Korrespondenzbank'],
    ...swift,
  },
  SWIFT: { label: ['SWIFT code (BIC)', 'SWIFT-Code (BIC)'], ...swift },
  BANK_NAME: { label: ['Name of the bank', 'Name der Bank'], maxLength: 70 },
  STREET: { label: ['Street and number', 'Strasse und Nummer'], maxLength: 64 },
  POSTAL_CODE: { label: ['Postcode', 'Postleitzahl'], maxLength: 12 },
  CITY: { label: ['City', 'Ort'], maxLength: 64 },
  BENEFICIARY_COUNTRYCODE: {
    label: ['Country', 'Land'],
    members: (language) => Object.fromEntries(countries(language).map(({ code, name }) => [code, name])),
  },
};

interface CountryRules {
  /** The first one is proposed. */
  currencies: string[];
  numbers: string[];
  codes: string[];
  others: string[];
  /** None where the number names the bank. */
  bank: string[];
}

export const cashCountries: Record<string, CountryRules> = {
  CH: { currencies: ['CHF', 'EUR', 'USD'], numbers: ['IBAN'], codes: [], others: ['ACCOUNT_NAME'], bank: [] },
  DE: { currencies: ['EUR'], numbers: ['IBAN'], codes: [], others: ['ACCOUNT_NAME'], bank: ['SWIFT', 'BANK_NAME'] },
  GB: {
    currencies: ['GBP', 'EUR', 'USD'],
    numbers: ['ACCOUNT_NUMBER'],
    codes: ['SORT_CODE'],
    others: ['ACCOUNT_NAME'],
    bank: ['SWIFT', 'BANK_NAME'],
  },
  US: {
    currencies: ['USD'],
    numbers: ['ACCOUNT_NUMBER'],
    codes: ['ROUTING_NUMBER'],
    others: ['ACCOUNT_NAME', 'ACCOUNT_TYPE', 'BANK_PHONE'],
    bank: ['BANK_NAME'],
  },
};
