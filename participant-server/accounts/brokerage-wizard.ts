import { message, refuseMistakes } from '../answers.ts';
import { countryOf } from '../globalization/countries.ts';
import { type Address, homeOf, noAddress, saveAccount, type Spouse } from '../participants/accounts.ts';
import { displayTexts } from '../participants/display-texts.ts';
import type { Participant } from '../participants/participants.ts';
import type { Call } from '../services.ts';
import { masked } from '../values.ts';
import { type EnteredText, readEntered, show, showDate } from './entered-text.ts';
import { confirmed, currentEntry, type Entry, startEntry } from './entry.ts';

interface TaxData {
  tin: string;
  spouse: Spouse;
}

interface EnteredAddress {
  street?: EnteredText[];
  city?: EnteredText;
  region?: EnteredText;
  postalCode?: EnteredText;
  country?: { code: string } | null;
}

interface EnteredSpouse {
  title: string;
  firstName: EnteredText;
  lastName: EnteredText;
  dateOfBirth: EnteredText;
  tin: EnteredText | null;
  germanTaxLiable: boolean;
  copyParticipantAddress: boolean;
  address: EnteredAddress;
}

const countryCodes = ['CH', 'DE', 'FR', 'GB', 'US'];

/** Brokers whose details the platform knows; their accounts need no bank. */
const transferBrokers = [
  { code: '0226', name: 'Lakeshore Securities' },
  { code: '0062', name: 'Vantry Brokerage' },
  { code: '0385', name: 'Eastline Investments' },
];

export const brokerageWizard = { get, details, bank, verify, tin, save };

function get(call: Call<{ bankAccount: { id: unknown } }>): unknown {
  const { participant } = call;
  const { account, stored } = startEntry<TaxData>(call, 'DEPOT', call.body.bankAccount.id);
  return {
    bankAccount: {
      country: account.country ? countryOf(participant, account.country) : null,
      accountNumber: show(account.number, stored?.number),
      status: stored ? 'ACTIVE' : 'NEW',
    },
    countries: countryCodes.map((code) => countryOf(participant, code)),
    twoFaRequired: !!participant.confirmsAccounts,
    allowedAccountBeneficiary: 'GERMAN_PARTICIPANT_AND_SPOUSE',
  };
}

function details(
  call: Call<{ bankAccount: { country: { code: string } | null; accountNumber: EnteredText } }>,
): unknown {
  const { say } = displayTexts(call.participant);
  const { account, stored } = currentEntry(call);
  const number = readEntered(call.body.bankAccount.accountNumber, account.number);
  refuseMistakes(
    !call.body.bankAccount.country &&
      message(say('Please choose a country.', 'Bitte wählen Sie ein Land.'), 'countryId'),
    !/\d{4}/.test(number.replaceAll(/\W/g, '')) &&
      message(
        say('An account number has at least four digits.', 'Eine Depotnummer hat mindestens vier Ziffern.'),
        'accountNumber',
      ),
  );
  Object.assign(account, { country: call.body.bankAccount.country?.code, number });
  account.joint = account.joint && account.country === 'DE';
  account.holder ||= `${call.participant.firstName} ${call.participant.lastName}`;
  const hasBrokerList = account.country === 'US';
  return {
    bankAccount: {
      accountName: show(account.holder, stored?.holder),
      accountNumber: show(account.number, stored?.number),
      brokerEmail: show(account.brokerEmail, stored?.brokerEmail),
      clearingInformation: account.clearingInformation ?? null,
    },
    readonlyAccountHolder: false,
    joint: !!account.joint,
    enableBrokerageDetails: !hasBrokerList,
    transferBrokers: hasBrokerList ? transferBrokers : [],
    enableEmailAddress: !hasBrokerList,
    clearingInformationLabel: hasBrokerList
      ? say('DTC number or broker', 'DTC-Nummer oder Broker')
      : say('Clearing information', 'Clearing-Angaben'),
  };
}

function bank(
  call: Call<{
    bankAccount: {
      accountName: EnteredText;
      accountNumber: EnteredText;
      brokerEmail: EnteredText;
      clearingInformation: string | null;
      beneficiaryType: 'JOINT' | 'INDIVIDUAL';
    };
  }>,
): unknown {
  const { participant, body } = call;
  const { say } = displayTexts(participant);
  const { account } = currentEntry(call);
  const entered = body.bankAccount;
  const holder = readEntered(entered.accountName, account.holder);
  refuseMistakes(
    !holder.toLowerCase().includes(participant.lastName.toLowerCase()) &&
      message(
        say('The account must be held in your name.', 'Das Depot muss auf Ihren Namen lauten.'),
        'brokerAccountHolder',
      ),
  );
  Object.assign(account, {
    holder,
    number: readEntered(entered.accountNumber, account.number),
    brokerEmail: readEntered(entered.brokerEmail, account.brokerEmail),
    clearingInformation: entered.clearingInformation ?? '',
    joint: entered.beneficiaryType === 'JOINT',
  });
  const broker = account.country === 'US' && transferBrokers.find(({ code }) => code === account.clearingInformation);
  if (broker) {
    Object.assign(account, { bankName: broker.name, bankCode: '', swiftId: '' });
  }
  return {
    bankAccount: {
      bank: { bankCode: account.bankCode, bankName: account.bankName, swiftId: account.swiftId },
      country: countryOf(participant, account.country),
    },
    tinRequired: account.country === 'DE',
    tinInfo: participant.tin ? { tin: masked(participant.tin) } : null,
    joint: account.joint,
  };
}

function verify(
  call: Call<{ bankAccount: { bank: { bankCode: string | null; bankName: string; swiftId: string } } }>,
): unknown {
  const { say } = displayTexts(call.participant);
  const { account } = currentEntry(call);
  const { bankCode, bankName, swiftId } = call.body.bankAccount.bank;
  const needsBank = account.country !== 'US';
  refuseMistakes(
    needsBank &&
      !/^[A-Za-z]{6}\w{2}(\w{3})?$/.test(swiftId) &&
      message(say('A SWIFT code has 8 or 11 characters.', 'Ein SWIFT-Code hat 8 oder 11 Zeichen.'), 'swiftId'),
    account.country === 'DE' &&
      !/^\d{8}$/.test(bankCode ?? '') &&
      message(say('A bank code has 8 digits.', 'Eine Bankleitzahl hat 8 Ziffern.'), 'bankCode'),
  );
  Object.assign(account, { bankName, bankCode: bankCode ?? '', swiftId });
  return checkedAccount(call);
}

function tin(
  call: Call<{ tinInfo: { tin: EnteredText; tinReenter: EnteredText }; spouseTinInfo: EnteredSpouse | null }>,
): unknown {
  const { participant, body } = call;
  const { extra } = currentEntry<TaxData>(call);
  const number = readEntered(body.tinInfo.tin, extra.tin ?? participant.tin);
  const spouse = body.spouseTinInfo && readSpouse(body.spouseTinInfo, participant, extra.spouse);
  const mistake = displayTexts(participant).say(
    'A tax identification number has 11 digits.',
    'Eine Steueridentifikationsnummer hat 11 Ziffern.',
  );
  refuseMistakes(
    !/^\d{11}$/.test(number) && message(mistake, 'accountHolderTin'),
    !!spouse?.germanTaxLiable && !/^\d{11}$/.test(spouse.tin) && message(mistake, 'jointHolderTin'),
  );
  extra.tin = number;
  extra.spouse = spouse ?? extra.spouse;
  return checkedAccount(call);
}

function save(call: Call<unknown>): unknown {
  return confirmed(call, () => {
    const { account, extra } = currentEntry<TaxData>(call);
    saveAccount(call.participant, account);
    call.participant.tin = extra.tin ?? call.participant.tin;
    call.participant.spouse = extra.spouse ?? call.participant.spouse;
    return { messages: { entries: [] } };
  });
}

/** What the page of the tax numbers needs and what the summary shows: both come after either call. */
function checkedAccount(call: Call<unknown>): unknown {
  const { participant } = call;
  const { say } = displayTexts(participant);
  const { account, stored, extra } = currentEntry<TaxData>(call);
  const { bankName, bankCode, swiftId } = account;
  return {
    bankAccount: {
      accountName: show(account.holder, stored?.holder),
      accountNumber: show(account.number, stored?.number),
      country: countryOf(participant, account.country),
      bank: { bankName, bankCode, swiftId },
      clearingInformation: account.clearingInformation,
      swiftIdLabel: say('SWIFT code (BIC)', 'SWIFT-Code (BIC)'),
      brokerEmail: show(account.brokerEmail, stored?.brokerEmail),
    },
    tinInfo: {
      tin: show(extra.tin ?? participant.tin, participant.tin),
      readonly: false,
      address: shownAddress(participant, homeOf(participant), homeOf(participant)),
      country: countryOf(participant, account.country),
    },
    spouseTinInfo: account.joint ? shownSpouse(participant, extra) : null,
    joint: !!account.joint,
    countries: countryCodes.map((code) => countryOf(participant, code)),
    twoFaRequired: !!participant.confirmsAccounts,
  };
}

function shownSpouse(participant: Participant, extra: Entry<TaxData>['extra']) {
  const stored = participant.spouse;
  const spouse = extra.spouse ?? stored;
  return {
    title: spouse?.title ?? null,
    firstName: show(spouse?.firstName, stored?.firstName),
    lastName: show(spouse?.lastName, stored?.lastName),
    tin: show(spouse?.tin, stored?.tin),
    dateOfBirth: showDate(spouse?.dateOfBirth, stored?.dateOfBirth),
    germanTaxLiable: spouse?.germanTaxLiable ?? null,
    copyParticipantAddress: spouse?.copyParticipantAddress ?? null,
    address: shownAddress(participant, spouse?.address ?? noAddress, stored?.address),
    readonly: false,
  };
}

function shownAddress(participant: Participant, address: Address, stored?: Address) {
  return {
    street: address.street.map((line, index) => show(line, stored?.street[index])),
    city: show(address.city, stored?.city),
    region: show(address.region, stored?.region),
    postalCode: show(address.postalCode, stored?.postalCode),
    country: address.country ? countryOf(participant, address.country) : null,
  };
}

/** An answer that makes the number or the address needless leaves the stored one for when it is taken back. */
function readSpouse(entered: EnteredSpouse, participant: Participant, draft?: Spouse): Spouse {
  const stored = participant.spouse;
  const known = draft ?? stored;
  const birth = entered.dateOfBirth.value?.slice(0, 10);
  const { address, copyParticipantAddress, germanTaxLiable, title } = entered;
  const knownAddress = (known?.copyParticipantAddress ? stored : known)?.address ?? noAddress;
  return {
    title,
    firstName: readEntered(entered.firstName, known?.firstName),
    lastName: readEntered(entered.lastName, known?.lastName),
    dateOfBirth: birth ? `${birth}T00:00:00` : (known?.dateOfBirth ?? null),
    germanTaxLiable,
    tin: germanTaxLiable ? readEntered(entered.tin, known?.tin || stored?.tin) : '',
    copyParticipantAddress,
    address: copyParticipantAddress
      ? homeOf(participant)
      : {
          street: (address.street ?? []).map((line, index) => readEntered(line, knownAddress.street[index])),
          city: readEntered(address.city, knownAddress.city),
          region: readEntered(address.region, knownAddress.region),
          postalCode: readEntered(address.postalCode, knownAddress.postalCode),
          country: address.country?.code ?? '',
        },
  };
}
