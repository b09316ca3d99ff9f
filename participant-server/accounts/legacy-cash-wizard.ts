import { message, refuseMistakes } from '../answers.ts';
import { countryOf } from '../globalization/countries.ts';
import { currencyOf } from '../globalization/currencies.ts';
import { type Account, type Address, homeOf, saveAccount } from '../participants/accounts.ts';
import { displayTexts } from '../participants/display-texts.ts';
import type { Call } from '../services.ts';
import { currencyCodes } from '../values.ts';
import { type EnteredText, readEntered, show } from './entered-text.ts';
import { confirmed, currentEntry, startEntry } from './entry.ts';
import { ibanCountries, isIban, withoutSpaces } from './iban.ts';

interface EnteredBank {
  swiftId: string;
  bankName: string;
  bankCode: string | null;
  city: string | null;
}

type EnteredAddress = Record<'city' | 'region' | 'postalCode', EnteredText> & {
  street: EnteredText[];
  country: { code: string };
};

/** The currencies of each country; those of Canada are none that the platform pays in. */
const countryCurrencies: Record<string, string[]> = {
  CH: ['CHF', 'EUR'],
  AT: ['EUR'],
  CA: ['CAD'],
  DE: ['EUR'],
  FR: ['EUR'],
  GB: ['GBP'],
  US: ['USD'],
};

/** The banks that a search finds by the beginning of their code. */
const banks = [
  { swiftId: 'RHBKCHBBXXX', bankName: 'Rheinbank Basel', bankCode: '00762' },
  { swiftId: 'NHBKDEFFXXX', bankName: 'Nordhafen Bank', bankCode: '37040044' },
  { swiftId: 'NHBKDEHHXXX', bankName: 'Nordhafen Bank Hamburg', bankCode: '20040000' },
  { swiftId: 'LKSHUS33XXX', bankName: 'Lakeshore Trust', bankCode: '021000089' },
];

/** The entry of a bank account in forms that the client has itself. */
export const legacyCashWizard = { get, details, bank, bankSearch, verify, save };

function get(call: Call<{ bankAccount: { id: unknown } }>): unknown {
  const { participant } = call;
  const { account, stored } = startEntry(call, 'CASH', call.body.bankAccount.id);
  const codes = Object.entries(ibanCountries);
  return {
    twoFaRequired: !!participant.confirmsAccounts,
    bankAccount: {
      accountNumber: show(account.number, stored?.number),
      country: account.country ? countryOf(participant, account.country) : null,
      accountCurrency: account.currency && currencyOf(participant, account.currency),
    },
    countries: countriesOf(call),
    currencies: currencyCodes.map((code) => currencyOf(participant, code)),
    ibanInfo: {
      ibanCountries: Object.fromEntries(codes.map(([code]) => [code, countryOf(participant, code)])),
      ibanLengths: Object.fromEntries(codes.map(([code, { length }]) => [code, length])),
      ibanSamples: Object.fromEntries(codes.map(([code, { sample }]) => [code, sample])),
      countryCurrencies,
    },
  };
}

function details(
  call: Call<{
    bankAccount: { accountNumber: EnteredText; accountCurrency: { code: string }; country: { code: string } };
  }>,
): unknown {
  const { participant } = call;
  const { say } = displayTexts(participant);
  const { account, stored } = currentEntry(call);
  const { accountNumber, accountCurrency, country } = call.body.bankAccount;
  const number = withoutSpaces(readEntered(accountNumber, account.number));
  const hasIban = country.code in ibanCountries;
  refuseMistakes(
    hasIban &&
      !isIban(number, country.code) &&
      message(
        say('This IBAN is not valid in this country.', 'Diese IBAN ist in diesem Land nicht gültig.'),
        'accountNumber',
      ),
    !hasIban &&
      !/^\d{5,}$/.test(number) &&
      message(
        say('An account number has at least 5 digits.', 'Eine Kontonummer hat mindestens 5 Ziffern.'),
        'accountNumber',
      ),
  );
  Object.assign(account, { number, country: country.code, currency: accountCurrency.code });
  account.holder ||= `${participant.firstName} ${participant.lastName}`;
  account.address ??= homeOf(participant);
  return {
    countries: countriesOf(call),
    ibanInfo: { ibanCountries: Object.fromEntries(Object.keys(ibanCountries).map((code) => [code, code])) },
    bankAccount: {
      country: countryOf(participant, account.country),
      accountNumber: show(account.number, stored?.number),
      accountName: show(account.holder, stored?.holder),
      beneficiaryAddress: shownAddress(call),
    },
  };
}

function bank(call: Call<{ bankAccount: { accountName: EnteredText; beneficiaryAddress: EnteredAddress } }>): unknown {
  const { say } = displayTexts(call.participant);
  const { account } = currentEntry(call);
  const { accountName, beneficiaryAddress: entered } = call.body.bankAccount;
  const holder = readEntered(accountName, account.holder);
  refuseMistakes(
    !holder.toLowerCase().includes(call.participant.lastName.toLowerCase()) &&
      message(say('The account must be held in your name.', 'Das Konto muss auf Ihren Namen lauten.'), 'accountName'),
  );
  const known = account.address ?? homeOf(call.participant);
  const address: Address = {
    street: entered.street.map((line, index) => readEntered(line, known.street[index])),
    city: readEntered(entered.city, known.city),
    region: readEntered(entered.region, known.region),
    postalCode: readEntered(entered.postalCode, known.postalCode),
    country: entered.country.code,
  };
  Object.assign(account, { holder, address });
  return { ...sections, bankAccount: shownBanks(call) };
}

function bankSearch(call: Call<{ bankSearchRequest: { swiftId: string } }>): unknown {
  const { say } = displayTexts(call.participant);
  const code = call.body.bankSearchRequest.swiftId.toUpperCase();
  const entries = banks.filter(({ swiftId }) => swiftId.startsWith(code));
  const hint = say('Please enter the name of your bank yourself.', 'Bitte geben Sie den Namen Ihrer Bank selbst ein.');
  return {
    bankList: { entries },
    messages: { entries: entries.length === 1 ? [] : [message(hint, undefined, 'INFO')] },
  };
}

function verify(
  call: Call<{
    bankAccount: {
      bank: EnteredBank;
      correspondentBank: EnteredBank | null;
      correspondentBankAccountNumber: EnteredText | null;
      furtherCreditInfo: { accountNumber: string | null; accountName: string | null };
    };
  }>,
): unknown {
  const { participant } = call;
  const { say } = displayTexts(participant);
  const { account, stored } = currentEntry(call);
  const { bank: entered, correspondentBank, correspondentBankAccountNumber, furtherCreditInfo } = call.body.bankAccount;
  const mistake = say('A SWIFT code has 8 or 11 characters.', 'Ein SWIFT-Code hat 8 oder 11 Zeichen.');
  const isSwift = (text: string) => /^[A-Za-z]{6}\w{2}(\w{3})?$/.test(text);
  refuseMistakes(
    !isSwift(entered.swiftId) && message(mistake, 'swiftId'),
    !!correspondentBank && !isSwift(correspondentBank.swiftId) && message(mistake, 'correspondentBankSwiftId'),
  );
  const details = { ...account.details };
  // Left out and then taken up again, the correspondent bank still has its stored account.
  const correspondentAccount = details['CORRESPONDENT_ACCOUNT'] || stored?.details?.['CORRESPONDENT_ACCOUNT'];
  Object.assign(account, {
    bankName: entered.bankName,
    bankCode: entered.bankCode ?? '',
    swiftId: entered.swiftId,
    details: {
      ...details,
      FFC_ACCOUNT_NUMBER: furtherCreditInfo.accountNumber ?? '',
      FFC_ACCOUNT_NAME: furtherCreditInfo.accountName ?? '',
      CORRESPONDENT_SWIFT: correspondentBank?.swiftId ?? '',
      CORRESPONDENT_NAME: correspondentBank?.bankName ?? '',
      CORRESPONDENT_CODE: correspondentBank?.bankCode ?? '',
      CORRESPONDENT_CITY: correspondentBank?.city ?? '',
      CORRESPONDENT_ACCOUNT: correspondentBank ? readEntered(correspondentBankAccountNumber, correspondentAccount) : '',
    },
  });
  return {
    ...sections,
    twoFaRequired: !!participant.confirmsAccounts,
    ibanCountry: account.country in ibanCountries,
    bankAccount: {
      accountNumber: show(account.number, stored?.number),
      accountName: show(account.holder, stored?.holder),
      country: countryOf(participant, account.country),
      accountCurrency: account.currency && currencyOf(participant, account.currency),
      beneficiaryAddress: shownAddress(call),
      ...shownBanks(call),
    },
  };
}

function save(call: Call<unknown>): unknown {
  return confirmed(call, () => {
    const { account, stored } = currentEntry(call);
    saveAccount(call.participant, account);
    return { outcome: stored ? 'UPDATE' : 'NEW' };
  });
}

const sections = { enableFurtherCreditSection: true, enableCorrespondentBankSection: true };

const countriesOf = ({ participant }: Call<unknown>) =>
  Object.keys(countryCurrencies).map((code) => countryOf(participant, code));

function shownAddress(call: Call<unknown>) {
  const { account, stored } = currentEntry(call);
  const { street = [], city, region, postalCode, country } = account.address ?? {};
  return {
    $type: 'BeneficiaryAddress',
    street: street.map((line, index) => show(line, stored?.address?.street[index])),
    city: show(city, stored?.address?.city),
    region: show(region, stored?.address?.region),
    postalCode: show(postalCode, stored?.address?.postalCode),
    country: country ? countryOf(call.participant, country) : null,
  };
}

function shownBanks(call: Call<unknown>) {
  const { account, stored } = currentEntry(call);
  const { bankName, bankCode, swiftId } = account;
  const text = (name: string, { details }: Partial<Account> = account) => details?.[name] || null;
  return {
    bank: { bankName, bankCode, swiftId },
    furtherCreditInfo: {
      accountNumber: text('FFC_ACCOUNT_NUMBER'),
      accountName: text('FFC_ACCOUNT_NAME'),
      empty: !text('FFC_ACCOUNT_NUMBER'),
    },
    correspondentBank: text('CORRESPONDENT_SWIFT') && {
      swiftId: text('CORRESPONDENT_SWIFT'),
      bankName: text('CORRESPONDENT_NAME'),
      bankCode: text('CORRESPONDENT_CODE'),
      city: text('CORRESPONDENT_CITY'),
    },
    correspondentBankAccountNumber: show(text('CORRESPONDENT_ACCOUNT'), text('CORRESPONDENT_ACCOUNT', stored ?? {})),
  };
}
