import { ToString } from '@app/base/formatting';
import { getDisplayValue } from '@app/base/helpers';
import type { SummaryEntry, SummarySection } from '../bank-accounts/summary-section';
import type { MaskedAddress, SpouseTinInfo } from '../bank-accounts/taxpayer';
import { type BrokerageAccountAnswer, BrokerageCountry } from './brokerage-account-wizard';

/** What the summary shows of the broker depends on what was asked. */
interface BrokerEntries {
  isBankCodeRequired: boolean;
  isClearingInformationShown: boolean;
  clearingInformationLabel: string | null;
  isEmailShown: boolean;
}

export function toSummarySections(answer: BrokerageAccountAnswer, asked: BrokerEntries): SummarySection[] {
  const { bankAccount, tinInfo, joint } = answer;
  const sections: SummarySection[] = [
    {
      title: 'bankAccounts.title.BrokerageAccountDetailsInSummary',
      entries: [
        { label: 'bankAccounts.label.BrokerageAccountHolder', value: bankAccount?.accountName },
        { label: 'bankAccounts.label.BrokerageAccountNumber', value: bankAccount?.accountNumber },
        { label: 'bankAccounts.label.BrokerageCountry', value: bankAccount?.country?.name ?? '' },
      ],
    },
    { title: 'bankAccounts.label.BrokerageFirmDetails', entries: toBrokerEntries(answer, asked) },
  ];
  if (bankAccount?.country?.code === BrokerageCountry.GERMANY && tinInfo?.tin) {
    sections.push({
      title: 'bankAccounts.label.YourDetails',
      entries: [{ label: 'bankAccounts.label.TaxIdentificationNumber', value: tinInfo.tin }],
    });
  }
  if (joint === true) {
    sections.push({ title: 'bankAccounts.title.SpouseDetails', entries: toSpouseEntries(answer) });
  }
  return sections;
}

function toBrokerEntries({ bankAccount }: BrokerageAccountAnswer, asked: BrokerEntries): SummaryEntry[] {
  const { bank, clearingInformation, swiftIdLabel, brokerEmail } = bankAccount ?? {};
  const entries: SummaryEntry[] = [{ label: 'bankAccounts.label.BrokerageFirm', value: bank?.bankName }];
  if (asked.isBankCodeRequired) {
    entries.push({ label: 'bankAccounts.label.BLZNumber', value: bank?.bankCode });
  }
  if (clearingInformation?.trim() && asked.isClearingInformationShown) {
    entries.push({ label: asked.clearingInformationLabel ?? '', value: clearingInformation });
  }
  if (bank?.swiftId) {
    entries.push({ label: swiftIdLabel ?? '', value: bank.swiftId });
  }
  if (asked.isEmailShown) {
    entries.push({ label: 'bankAccounts.label.BrokerEmailAddress', value: getDisplayValue(brokerEmail) });
  }
  return entries;
}

function toSpouseEntries({ spouseTinInfo, tinInfo }: BrokerageAccountAnswer): SummaryEntry[] {
  const spouse: SpouseTinInfo = spouseTinInfo ?? {};
  const entries: SummaryEntry[] = [
    { label: 'bankAccounts.label.Name', value: `${ToString(spouse.firstName)} ${ToString(spouse.lastName)}` },
    { label: 'bankAccounts.label.DateOfBirth', value: spouse.dateOfBirth },
  ];
  if (spouse.germanTaxLiable === true) {
    entries.push({ label: 'bankAccounts.label.TaxIdentificationNumber', value: spouse.tin });
  }
  if (typeof spouse.copyParticipantAddress === 'boolean') {
    const street = (spouse.copyParticipantAddress ? tinInfo : spouse)?.address?.street;
    entries.push({ label: 'bankAccounts.label.Address', value: toAddressText({ ...spouse.address, street }) });
  }
  return entries;
}

/** Where the text has several blanks in a row, the page shows one. */
function toAddressText({ street, postalCode, city, region, country }: MaskedAddress): string {
  const withComma = (part: unknown): string => {
    const text = ToString(part);
    return ` ${text}${text && ', '}`;
  };
  const lines = (street ?? []).map((line) => ` ${ToString(line)}`).join('');
  return `${lines} ${ToString(postalCode)}${withComma(city)}${withComma(region)} ${country?.name ?? ''}`;
}
