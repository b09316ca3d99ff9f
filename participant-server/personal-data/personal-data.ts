/*
 * Shows a participant's contact data masked and takes changes back, along with the date of birth
 * and a view of the joint holder. Each text is sent through a mask, and on saving the same mask
 * tells an untouched text from a new one. A save works on copies, checks them, and only then
 * replaces the stored data. Saving can also complete the prerequisites that a new participant has
 * open.
 */
import { invalidRequest, message, type ServerMessage } from '../answers.ts';
import { country } from '../globalization/countries.ts';
import { displayTexts } from '../participants/display-texts.ts';
import { completePrerequisite, preference } from '../participants/participants.ts';
import type { Call, Services } from '../services.ts';
import { contactDataOf, type StoredAddress, type StoredContact } from './contact-data.ts';
import { identityOf } from './identities.ts';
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

type Say = ReturnType<typeof displayTexts>['say'];

/** The first visit asks for this contact group only. */
const onboardingGroup = 'PRIVATE';

export function register(services: Services): void {
  services.get('personalData', 'get', (call) => personalData(call));
  services.get('personalData', 'edit', (call) => personalData(call));
  services.get('personalData', 'onboarding', (call) => personalData(call, onboardingGroup));
  services.post<UserDetails>('personalData', 'save', save, { types: ['UserDetails'] });
  services.post<{ dateOfBirth: string }>('userData', 'save', saveDateOfBirth, { dateTexts: ['dateOfBirth'] });
  services.get('jointHolderRegistration', 'get', jointHolder);
}

function jointHolder({ participant }: Call<undefined>) {
  const { say } = displayTexts(participant);
  // The empty names are overridden by those of the joint holder, if there is one; spreading
  // undefined adds nothing.
  return {
    firstName: '',
    lastName: '',
    ...participant.jointHolder,
    registrationAllowed: !!participant.jointHolder,
    registrationType: say('joint tenants', 'Gesamteigentum'),
    registrationTypeTooltip: say(
      'Both of you own all shares together. If one dies, they belong to the other.',
      'Alle Aktien gehören Ihnen gemeinsam. Stirbt jemand, gehören sie der anderen Person.',
    ),
    changeDetailsInstructions: say(
      'To change the joint holder, please call us.',
      'Rufen Sie uns an, wenn sich Ihr Mitinhaber ändert.',
    ),
  };
}

function personalData({ participant, visitor }: Call<undefined>, group?: string) {
  const { contacts, addresses } = contactDataOf(participant);
  const language = preference(participant, 'LANGUAGE');
  // Without a group every record is returned. In the maps below, the masked fields must come after
  // the spread of the record, or the full texts would be sent.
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
  // Goes through the stored records, not the sent ones: an unknown id is ignored, a record that
  // wasn't sent stays as it is, and none can be added or removed.
  const contacts = data.contacts.map((contact) => {
    const sent = body.contacts.find(({ id }) => id === contact.id);
    return sent ? changedContact(contact, sent) : contact;
  });
  const addresses = data.addresses.map((address) => {
    const sent = body.addresses.find(({ id }) => id === address.id);
    return sent ? changedAddress(address, sent) : address;
  });
  // Only sent records are checked for mistakes. The onboarding form holds just the private group,
  // and a fault elsewhere would refuse it for a field that it doesn't show.
  const sentIds = new Set([...body.contacts, ...body.addresses].map(({ id }) => id));
  const { say } = displayTexts(participant);
  const mistakes = [
    ...contacts.filter(({ id }) => sentIds.has(id)).flatMap((contact) => mistakesOfContact(contact, say)),
    ...addresses.filter(({ id }) => sentIds.has(id)).flatMap((address) => mistakesOfAddress(address, say)),
  ];
  // Has to come before the assignment below, since up to here only copies have changed. All
  // mistakes are reported together.
  if (mistakes.length > 0) {
    throw invalidRequest(...mistakes);
  }
  participant.contactData = { contacts, addresses };
  // Looks at every record, sent or not, so a partial save is kept but leaves the prerequisite open
  // while a required record is still empty.
  if ([...contacts, ...addresses].every((record) => !record.required || !isEmpty(record))) {
    completePrerequisite(participant, 'PERSONAL_DATA');
  }
}

function changedContact(contact: StoredContact, sent: SentContact): StoredContact {
  // What is sent for a readonly contact is ignored, though its preferred flag can still change.
  const value = contact.readonly ? contact.value : receive(sent.value, contact.value, maskOf(contact));
  // A contact without a value can't be the preferred one, so clearing the text clears the flag
  // too.
  return { ...contact, value, preferred: sent.preferred && value !== '' };
}

function changedAddress(address: StoredAddress, sent: SentAddress): StoredAddress {
  if (address.readonly) {
    return { ...address, preferred: sent.preferred };
  }
  // Street lines are matched by index against the stored ones: a line missing from the request
  // becomes empty, and one too many is dropped. The region travels unmasked, so its value is taken
  // directly and doesn't go through receive.
  const changed = {
    ...address,
    street: address.street.map((line, index) => receive(sent.street[index], line)),
    postalCode: receive(sent.postalCode, address.postalCode),
    region: sent.region?.value ?? '',
    city: receive(sent.city, address.city),
    country: sent.country?.code ?? null,
  };
  // Emptiness is judged on the changed address, so one that has just been cleared loses its
  // preferred flag in the same save.
  return { ...changed, preferred: sent.preferred && !isEmpty(changed) };
}

function mistakesOfContact(contact: StoredContact, say: Say): ServerMessage[] {
  const { contactCategory, required, value } = contact;
  if (required && isEmpty(contact)) {
    return [message(say('Please enter something here.', 'Bitte füllen Sie dieses Feld aus.'), contactCategory)];
  }
  // An optional email may be left empty; one with text needs an @ and is checked no further.
  return contactCategory === 'EMAIL' && value && !value.includes('@')
    ? [message(say('This is no email address.', 'Das ist keine E-Mail-Adresse.'), contactCategory)]
    : [];
}

function mistakesOfAddress(address: StoredAddress, say: Say): ServerMessage[] {
  return address.required && isEmpty(address)
    ? [message(say('Please enter your address.', 'Bitte geben Sie Ihre Adresse ein.'), 'street')]
    : [];
}

function isEmpty(record: StoredContact | StoredAddress): boolean {
  // Only contacts have a value field, which tells the two kinds apart. An address counts as empty
  // without a city and any street line, even if it has a postal code.
  return 'value' in record ? !record.value : !record.city && record.street.every((line) => !line);
}

/**
 * Sending and receiving must use the same mask, because receive compares the returned text with
 * the stored one masked again. A phone number +41442345678 goes out as its last four digits, 5678,
 * behind dots.
 */
function maskOf({ contactCategory }: StoredContact): (text: string) => string {
  return { EMAIL: maskEmail, PHONE: maskEnd }[contactCategory] ?? maskWords;
}

function saveDateOfBirth({ participant, body }: Call<{ dateOfBirth: string }>): void {
  // Accepts nothing but midnight UTC and keeps the date part: 1984-05-01T00:00:00.000Z becomes
  // 1984-05-01. A missing text or another time of day leaves day undefined and is refused.
  const day = /^(\d{4}-\d\d-\d\d)T00:00:00\.000Z$/.exec(body.dateOfBirth ?? '')?.[1];
  if (!day) {
    throw invalidRequest(
      message(
        displayTexts(participant).say('Please enter your date of birth.', 'Bitte geben Sie Ihr Geburtsdatum ein.'),
        'dateOfBirth',
      ),
    );
  }
  // identityOf returns the stored object itself, so setting the field is enough to keep it.
  identityOf(participant).dateOfBirth = day;
  completePrerequisite(participant, 'DATE_OF_BIRTH');
}
