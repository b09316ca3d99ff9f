/*
 * Supplies a participant's contacts and addresses, building them from the participant's own fields
 * on first use and keeping them on the participant. Later calls return that stored object, so a
 * change made to it lasts. While the personal data prerequisite is pending, the private records
 * start out empty; the business email and phone are filled in either way.
 */
import type { Participant } from '../participants/participants.ts';

interface StoredRecord {
  id: string;
  /** The default of its category. */
  preferred: boolean;
  readonly: boolean;
  required: boolean;
}

export interface StoredContact extends StoredRecord {
  contactCategory: 'EMAIL' | 'PHONE';
  /**
   * The records built below use 'PRIVATE' and 'BUSINESS' here and in addressType alike, so that
   * one group name can select both kinds.
   */
  contactGroup: string;
  /** In full; the client only ever sees it masked. */
  value: string;
}

export interface StoredAddress extends StoredRecord {
  addressType: string;
  /** Three lines. */
  street: string[];
  postalCode: string;
  region: string;
  city: string;
  /** Code of the country. */
  country: string | null;
}

export interface ContactData {
  contacts: StoredContact[];
  addresses: StoredAddress[];
}

/**
 * Spread first into each new record, so that flags named after it win over these.
 */
const own = { preferred: false, readonly: false, required: false };

export function contactDataOf(participant: Participant): ContactData {
  // Assigns only while there is no data yet; otherwise the first version would overwrite what has
  // been edited since.
  participant.contactData ??= firstContactData(participant);
  return participant.contactData;
}

/** What the company knows of its people; whoever comes for the first time has the private part still to fill in. */
function firstContactData(participant: Participant): ContactData {
  const { email, phoneNumber, firstName, lastName, country } = participant;
  // Read once, when the records are made. Completing the prerequisite afterwards doesn't bring the
  // withheld texts back.
  const isNew = participant.prerequisites.some(({ type, status }) => type === 'PERSONAL_DATA' && status === 'PENDING');
  const known = (value: string) => (isNew ? '' : value);
  const contact = (
    id: string,
    contactGroup: string,
    contactCategory: StoredContact['contactCategory'],
    value: string,
    kind: Partial<StoredRecord> = {},
  ): StoredContact => ({ ...own, id, contactGroup, contactCategory, value, ...kind });
  const ownAddress = `${firstName}.${lastName}@mail.example`.toLowerCase();
  return {
    contacts: [
      contact('c1', 'PRIVATE', 'EMAIL', known(ownAddress), { required: true }),
      contact('c2', 'PRIVATE', 'PHONE', known(phoneNumber), { preferred: true }),
      contact('c3', 'BUSINESS', 'EMAIL', email, { preferred: true }),
      contact('c4', 'BUSINESS', 'PHONE', '+41442345678'),
    ],
    addresses: [
      {
        ...own,
        id: 'a1',
        addressType: 'PRIVATE',
        required: true,
        preferred: !isNew,
        street: [known('Seestrasse 10'), '', ''],
        postalCode: known('8002'),
        region: '',
        city: known('Zürich'),
        country: isNew ? null : country,
      },
      {
        ...own,
        id: 'a2',
        addressType: 'BUSINESS',
        street: ['', '', ''],
        postalCode: '',
        region: '',
        city: '',
        country: null,
      },
    ],
  };
}
