import { invalidRequest, message, type ServerMessage } from '../answers.ts';
import { country } from '../globalization/countries.ts';
import { completePrerequisite, type Participant, preference } from '../participants/participants.ts';
import type { Call, Services } from '../services.ts';
import { contactDataOf, type StoredAddress, type StoredContact } from './contact-data.ts';
import { maskEmail, maskEnd, maskWords, type MaskedText, receive, send } from './masks.ts';

interface SentContact {
  id: string;
  value: MaskedText | null;
  preferred: boolean;
}

interface SentAddress {
  id: string;
  street: (MaskedText | null)[];
  postalCode: MaskedText | null;
  region: MaskedText | null;
  city: MaskedText | null;
  country: { code: string } | null;
  preferred: boolean;
}

interface UserDetails {
  contacts: SentContact[];
  addresses: SentAddress[];
}

/** The first visit asks for this contact group only. */
const onboardingGroup = 'PRIVATE';

export function register(services: Services): void {
  services.get('personalData', 'get', (call) => personalData(call));
  services.get('personalData', 'edit', (call) => personalData(call));
  services.get('personalData', 'onboarding', (call) => personalData(call, onboardingGroup));
  services.post<UserDetails>('personalData', 'save', save, { types: ['UserDetails'] });
  services.post<{ dateOfBirth: string }>('userData', 'save', saveDateOfBirth, { dateTexts: ['dateOfBirth'] });
  services.get('jointHolderRegistration', 'get', ({ participant }) => ({
    firstName: '',
    lastName: '',
    registrationAllowed: false,
    ...participant.jointHolder,
  }));
}

function personalData({ participant, visitor }: Call<undefined>, group?: string) {
  const { contacts, addresses } = contactDataOf(participant);
  const language = preference(participant, 'LANGUAGE');
  return {
    contacts: contacts
      .filter(({ contactGroup }) => !group || contactGroup === group)
      .map((contact) => ({ $type: 'Contact', ...contact, value: send(contact.value, maskOf(contact)) })),
    addresses: addresses
      .filter(({ addressType }) => !group || addressType === group)
      .map((address) => ({
        $type: 'Address',
        ...address,
        street: address.street.map((line) => send(line)),
        postalCode: send(address.postalCode),
        region: { $type: 'AnonymizableOfString', value: address.region || null, displayValue: null },
        city: send(address.city),
        country: address.country && { $type: 'Country', ...country(address.country, language) },
      })),
    twoFaRequired: visitor.orders.some(({ controller, challenge }) => controller === 'personalData' && !!challenge),
  };
}

/** All or nothing: what is refused changes no record. */
function save({ participant, body }: Call<UserDetails>): void {
  const data = contactDataOf(participant);
  const contacts = data.contacts.map((contact) => {
    const sent = body.contacts.find(({ id }) => id === contact.id);
    return sent ? changedContact(contact, sent) : contact;
  });
  const addresses = data.addresses.map((address) => {
    const sent = body.addresses.find(({ id }) => id === address.id);
    return sent ? changedAddress(address, sent) : address;
  });
  const sentIds = new Set([...body.contacts, ...body.addresses].map(({ id }) => id));
  const mistakes = [
    ...contacts.filter(({ id }) => sentIds.has(id)).flatMap(mistakesOfContact),
    ...addresses.filter(({ id }) => sentIds.has(id)).flatMap(mistakesOfAddress),
  ];
  if (mistakes.length > 0) {
    throw invalidRequest(...mistakes);
  }
  participant.contactData = { contacts, addresses };
  if ([...contacts, ...addresses].every((record) => !record.required || !isEmpty(record))) {
    completePrerequisite(participant, 'PERSONAL_DATA');
  }
}

function changedContact(contact: StoredContact, sent: SentContact): StoredContact {
  const value = contact.readonly ? contact.value : receive(sent.value, contact.value, maskOf(contact));
  return { ...contact, value, preferred: sent.preferred && value !== '' };
}

function changedAddress(address: StoredAddress, sent: SentAddress): StoredAddress {
  if (address.readonly) {
    return { ...address, preferred: sent.preferred };
  }
  const changed = {
    ...address,
    street: address.street.map((line, index) => receive(sent.street[index], line)),
    postalCode: receive(sent.postalCode, address.postalCode),
    region: sent.region?.value ?? '',
    city: receive(sent.city, address.city),
    country: sent.country?.code ?? null,
  };
  return { ...changed, preferred: sent.preferred && !isEmpty(changed) };
}

function mistakesOfContact(contact: StoredContact): ServerMessage[] {
  const { contactCategory, required, value } = contact;
  if (required && isEmpty(contact)) {
    return [message('Please enter something here.', contactCategory)];
  }
  return contactCategory === 'EMAIL' && value && !value.includes('@')
    ? [message('This is no email address.', contactCategory)]
    : [];
}

function mistakesOfAddress(address: StoredAddress): ServerMessage[] {
  return address.required && isEmpty(address) ? [message('Please enter your address.', 'street')] : [];
}

function isEmpty(record: StoredContact | StoredAddress): boolean {
  return 'value' in record ? !record.value : !record.city && record.street.every((line) => !line);
}

function maskOf({ contactCategory }: StoredContact): (text: string) => string {
  return { EMAIL: maskEmail, PHONE: maskEnd }[contactCategory] ?? maskWords;
}

function saveDateOfBirth({ participant, body }: Call<{ dateOfBirth: string }>): void {
  const day = /^(\d{4}-\d\d-\d\d)T00:00:00\.000Z$/.exec(body.dateOfBirth ?? '')?.[1];
  if (!day) {
    throw invalidRequest(message('Please enter your date of birth.', 'dateOfBirth'));
  }
  keepDateOfBirth(participant, day);
  completePrerequisite(participant, 'DATE_OF_BIRTH');
}

function keepDateOfBirth(participant: Participant, day: string): void {
  participant.identity = { citizenships: [], ...participant.identity, dateOfBirth: day };
}
