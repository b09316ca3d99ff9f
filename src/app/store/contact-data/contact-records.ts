import type { AnonymizableOfString, Country, ServerRecord } from '@app/base/types';

/** What a page edits together: e-mail addresses with phone numbers, or a postal address. */
export const ContactDataType = { CONTACT: 'CONTACT', ADDRESS: 'ADDRESS' } as const;
export type ContactDataType = (typeof ContactDataType)[keyof typeof ContactDataType];

interface EditableRecord extends ServerRecord {
  id: string;
  /** The default of its category. */
  preferred: boolean;
  readonly: boolean;
  /** May not be emptied. */
  required: boolean;
}

/** One e-mail address or phone number. */
export interface ContactRecord extends EditableRecord {
  contactCategory: 'EMAIL' | 'PHONE';
  contactGroup: string;
  value: AnonymizableOfString | null;
}

/** One postal address. */
export interface AddressRecord extends EditableRecord {
  /** The contact group. */
  addressType: string;
  /** Three lines. */
  street: (AnonymizableOfString | null)[] | null;
  postalCode: AnonymizableOfString | null;
  region: AnonymizableOfString | null;
  city: AnonymizableOfString | null;
  country: Country | null;
  /** The country is a guess of the app: nobody has chosen it. */
  isCountryProposed?: boolean;
}

/** What the server answers, and with the records to change what it is sent. */
export interface PersonalData {
  contacts?: ContactRecord[] | null;
  addresses?: AddressRecord[] | null;
  /** A change will have to be confirmed by a second factor. */
  twoFaRequired?: boolean | null;
}
