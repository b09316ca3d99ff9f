import type { AnonymizableOfDate, AnonymizableOfString, ServerRecord } from '@app/base/types';

/** The participant's name and date of birth serve as the identifier. */
export const NPI_CONCAT = 'CONCAT';

/** One identifier that a country knows. */
export interface NpiDetail extends ServerRecord {
  type: string;
  /** Translation key. */
  label: string;
  value: AnonymizableOfString | null;
}

export interface NpiCitizenship extends ServerRecord {
  country: { $type?: string; code: string; name: string };
  /** The country knows no document but takes name and date of birth. */
  supportsDefaultOnly: boolean;
  npiDetails: NpiDetail[];
  /** Whether the participant is a citizen. */
  selected: boolean;
}

/** What tells the authorities who a participant is. */
export interface UserNpiDetails extends ServerRecord {
  id: string;
  firstName?: AnonymizableOfString | null;
  lastName?: AnonymizableOfString | null;
  dateOfBirth?: AnonymizableOfDate | null;
  citizenships: NpiCitizenship[];
}

/** The details without the gaps that an answer's lists may have. */
export function toUserNpiDetails(details: UserNpiDetails | null | undefined): UserNpiDetails | null {
  if (!details) {
    return null;
  }
  const citizenships = (details.citizenships ?? [])
    .filter((citizenship) => citizenship?.country)
    .map((citizenship) => ({ ...citizenship, npiDetails: citizenship.npiDetails ?? [] }));
  return { ...details, citizenships };
}
