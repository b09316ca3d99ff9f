/*
 * Describes the data of the wizard and converts it between store, pages and server. A discrepancy
 * holds both sides and the selection; toDiscrepancyOptions turns it into the answers to offer, and
 * chosenDiscrepancyValue turns the selection back into a value. Finally, toNpiRequest wraps the
 * details in the form that is posted.
 */
import type { AnonymizableOfDate, AnonymizableOfString, ServerRecord } from '@app/base/types';
import type { LookupListItem } from '@app/interaction/lookup-list/lookup-list-item';
import type { NpiCitizenship, UserNpiDetails } from '../npi-details/npi-details';

export const maxIdentityEntries = 3;

/** Stands for "no country" among the countries. */
export const noCountryCode = 'ZZ';

/** Whose word counts where participant and company say different things. */
export enum DiscrepancyOptionType {
  PARTICIPANT = 'PARTICIPANT',
  COMPANY = 'COMPANY',
  OTHER = 'OTHER',
}

/**
 * Either side may be null, and then no option is offered for it.
 */
export interface NpiDiscrepancy<T extends ServerRecord = ServerRecord> {
  /** What the participant said. */
  user: T | null;
  company: T | null;
  selection?: DiscrepancyOptionType | null;
}

export interface NpiDiscrepancies {
  dateOfBirth?: NpiDiscrepancy<AnonymizableOfDate> | null;
  /** The place in the list stays with a citizenship through the whole wizard. */
  citizenships?: (NpiDiscrepancy<NpiCitizenship> | null)[] | null;
}

/** One answer to a discrepancy. */
export interface DiscrepancyOption {
  type: DiscrepancyOptionType;
  /**
   * What to show for the side, a country name or a date; undefined for OTHER.
   */
  value?: unknown;
  selected: boolean;
}

/** One row of the identity step. */
export interface IdentityEntry {
  /**
   * Null in a row that names no country, such as the one made from 'ZZ'.
   */
  country: string | null;
  documentType?: string | null;
  documentNumber: string | null;
}

export interface DocumentTypeData {
  documentType: string;
  documentNumberValue: AnonymizableOfString | null;
  documentNumberRequired: boolean;
}

export interface CitizenshipData {
  countryCode: string;
  documentTypeRequired: boolean;
  documentTypeList: DocumentTypeListItem[];
}

export type DocumentTypeListItem = LookupListItem & { data: DocumentTypeData };
export type CitizenshipListItem = LookupListItem & { data: CitizenshipData };

export interface UserNpiRequest {
  $type: 'UserNpiRequest';
  userNpiDetails: {
    $type: 'UserNpiDetails';
    id: string | null;
    dateOfBirth: AnonymizableOfDate | null;
    /**
     * A null holds the place of a citizenship without a chosen value, so the others keep their
     * index.
     */
    citizenships: (NpiCitizenship | null)[];
  };
}

export function toNpiRequest(
  details: Pick<UserNpiDetails, 'id'> & {
    dateOfBirth?: AnonymizableOfDate | null;
    citizenships: (NpiCitizenship | null)[];
  },
): UserNpiRequest {
  // A date left out is sent as null, not dropped from the request.
  const { id, dateOfBirth = null, citizenships } = details;
  return { $type: 'UserNpiRequest', userNpiDetails: { $type: 'UserNpiDetails', id, dateOfBirth, citizenships } };
}

/**
 * No discrepancy gives no options at all, while an existing one offers at least OTHER. With a
 * company side only, the result is COMPANY and OTHER.
 */
export function toDiscrepancyOptions(discrepancy: NpiDiscrepancy | null | undefined): DiscrepancyOption[] {
  if (!discrepancy) {
    return [];
  }
  const { user, company, selection } = discrepancy;
  const option = (type: DiscrepancyOptionType, side?: ServerRecord | null) => ({
    type,
    value: side ? valueOf(side) : undefined,
    selected: selection === type,
  });
  return [
    ...(user ? [option(DiscrepancyOptionType.PARTICIPANT, user)] : []),
    ...(company ? [option(DiscrepancyOptionType.COMPANY, company)] : []),
    option(DiscrepancyOptionType.OTHER),
  ];
}

/**
 * Null has several meanings here: no discrepancy, no answer yet, the answer OTHER, or a chosen
 * side that is itself null.
 */
export function chosenDiscrepancyValue<T extends ServerRecord>(
  discrepancy: NpiDiscrepancy<T> | null | undefined,
): T | null {
  switch (discrepancy?.selection) {
    case DiscrepancyOptionType.PARTICIPANT:
      return discrepancy.user;
    case DiscrepancyOptionType.COMPANY:
      return discrepancy.company;
    default:
      return null;
  }
}

/** The name of the country, or the day, which may be masked. */
function valueOf(side: ServerRecord): unknown {
  // The presence of a country tells a citizenship from a date.
  if ('country' in side) {
    return (side as NpiCitizenship).country.name;
  }
  const { value, displayValue } = side as AnonymizableOfDate;
  // The raw value goes first. For a masked date with value null and display value '••1984', the
  // masked text is returned.
  return value ?? displayValue;
}
