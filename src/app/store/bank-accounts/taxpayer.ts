import type { AnonymizableOfDate, AnonymizableOfString, Country, ServerRecord } from '@app/base/types';

export const SpouseTitle = { MR: 'Mr.', MRS: 'Mrs.' } as const;
export type SpouseTitle = (typeof SpouseTitle)[keyof typeof SpouseTitle];

/** A postal address of which the server may keep parts hidden. */
export interface MaskedAddress extends ServerRecord {
  street?: (AnonymizableOfString | null)[] | null;
  city?: AnonymizableOfString | null;
  region?: AnonymizableOfString | null;
  postalCode?: AnonymizableOfString | null;
  country?: Country | null;
}

export interface TinInfo extends ServerRecord {
  tin?: AnonymizableOfString | null;
  readonly?: boolean | null;
  address?: MaskedAddress | null;
  country?: Country | null;
}

export interface SpouseTinInfo extends TinInfo {
  title?: string | null;
  firstName?: AnonymizableOfString | null;
  lastName?: AnonymizableOfString | null;
  dateOfBirth?: AnonymizableOfDate | null;
  germanTaxLiable?: boolean | null;
  copyParticipantAddress?: boolean | null;
}

/** The youngest and the oldest spouse that a form takes. */
export function spouseBirthRange(): { min: Date; max: Date } {
  const year = new Date().getFullYear();
  return { min: new Date(year - 100, 0, 1), max: new Date(year - 17, 11, 31) };
}
