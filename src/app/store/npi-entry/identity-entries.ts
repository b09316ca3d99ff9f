/*
 * Translates between the citizenships of the server and the rows and choice lists of the form. On
 * the way in, citizenships become countries to choose from and one row for each that is held. On
 * the way back, a row is merged into the citizenship of its country. The functions are pure and
 * return new objects.
 */
import { toAnonymizable } from '@app/base/helpers';
import { Latinise } from '@app/base/text';
import { NPI_CONCAT, type NpiCitizenship, type NpiDetail } from '../npi-details/npi-details';
import { noCountryCode, type CitizenshipListItem, type DocumentTypeListItem, type IdentityEntry } from './npi-entry';

/** The countries to choose from, in the order of the plain alphabet. */
export function toCitizenshipList(citizenships: NpiCitizenship[]): CitizenshipListItem[] {
  // The entry that stands for no country is no choice. Each sort key is worked out once and
  // dropped after sorting; equal keys compare as 0 and keep their order.
  return citizenships
    .filter(({ country }) => country.code !== noCountryCode)
    .map(toCitizenshipItem)
    .map((item) => ({ item, key: Latinise(item.title) }))
    .sort((one, other) => (one.key < other.key ? -1 : Number(one.key > other.key)))
    .map(({ item }) => item);
}

/** One row for each citizenship that the participant holds. */
export function toIdentityEntries(citizenships: NpiCitizenship[]): IdentityEntry[] {
  return citizenships
    .filter(({ selected }) => selected)
    .map(({ country, npiDetails }) => {
      // The first identifier with a value wins. If none has one, the first in the list still
      // suggests a document type, with null as its number; an empty list leaves the type
      // undefined.
      const held = npiDetails.find(({ value }) => value != null) ?? npiDetails.at(0);
      return {
        country: country.code === noCountryCode ? null : country.code,
        documentType: held?.type,
        documentNumber: held?.value?.value ?? null,
      };
    });
}

/** The citizenship of a row with the one identifier that was entered; without a document the person's details serve. */
export function toConfirmedCitizenship(
  { country, documentType, documentNumber }: IdentityEntry,
  citizenships: NpiCitizenship[],
): NpiCitizenship | null {
  // A row without a country, or with one that the list lacks, gives null, which callers have to
  // handle.
  const citizenship = citizenships.find((candidate) => candidate.country.code === country);
  if (!citizenship) {
    return null;
  }
  const type = documentType || NPI_CONCAT;
  // For CONCAT the number is the word 'CONCAT' itself, whatever the row holds. For any other type
  // it is the number entered.
  const number = type === NPI_CONCAT ? NPI_CONCAT : documentNumber;
  // Every identifier of another type gets null, so that an older value does not travel along with
  // the new one.
  return {
    ...citizenship,
    selected: true,
    npiDetails: citizenship.npiDetails.map((detail) => ({
      ...detail,
      value: detail.type === type ? toAnonymizable(number, detail.value) : null,
    })),
  };
}

function toCitizenshipItem({ country, supportsDefaultOnly, npiDetails }: NpiCitizenship): CitizenshipListItem {
  return {
    code: country.code,
    title: country.name,
    data: {
      countryCode: country.code,
      documentTypeRequired: !supportsDefaultOnly,
      documentTypeList: npiDetails.map(toDocumentTypeItem),
    },
  };
}

/**
 * A number is asked for unless the type is CONCAT, where name and date of birth serve, or null.
 */
function toDocumentTypeItem({ type, label, value }: NpiDetail): DocumentTypeListItem {
  return {
    code: type,
    title: label,
    data: {
      documentType: type,
      documentNumberValue: value,
      documentNumberRequired: type !== null && type !== NPI_CONCAT,
    },
  };
}
