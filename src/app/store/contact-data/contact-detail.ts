import { formatAddress } from '@app/base/formatting';
import { getDisplayValue } from '@app/base/helpers';
import type { LookupListItem } from '@app/interaction/lookup-list/lookup-list-item';
import type { AddressRecord, ContactRecord } from './contact-records';

export type ContactCategory = ContactRecord['contactCategory'] | 'ADDRESS';

const categoryLabels: Record<ContactCategory, string> = {
  EMAIL: 'personalData.label.EmailAddress',
  PHONE: 'personalData.label.PhoneNumber',
  ADDRESS: 'personalData.label.PostalAddress',
};

/** The contact group follows. */
const groupChoiceLabels: Record<ContactCategory, string> = {
  EMAIL: 'onboarding.label.PersonalInfoEmail_CONTACT',
  PHONE: 'onboarding.label.PersonalInfoPhone_CONTACT',
  ADDRESS: 'onboarding.label.PersonalInfo_ADDRESS',
};

/** One contact or address as the pages show it; of a category alone there is nothing but the label. */
export class ContactDetail {
  readonly contactCategory: ContactCategory;
  readonly contactGroup?: string;
  /** Translation key. */
  readonly label: string;
  /** An address has its lines parted by "<br>". */
  readonly displayValue?: string;
  readonly contact?: ContactRecord | AddressRecord;

  constructor(source: ContactCategory | ContactRecord | AddressRecord) {
    if (typeof source === 'string') {
      this.contactCategory = source;
    } else if (isContactRecord(source)) {
      this.contactCategory = source.contactCategory;
      this.contactGroup = source.contactGroup;
      this.displayValue = getDisplayValue(source.value);
      this.contact = source;
    } else {
      this.contactCategory = 'ADDRESS';
      this.contactGroup = source.addressType;
      this.displayValue = formatAddress(toPostalAddress(source));
      this.contact = source;
    }
    this.label = categoryLabels[this.contactCategory];
  }

  get empty(): boolean {
    return !this.displayValue;
  }

  get readonly(): boolean {
    return !!this.contact?.readonly;
  }

  getListItem(): LookupListItem {
    return {
      code: this.contact?.id ?? '',
      title: `personalData.label.ContactGroup_${this.contactGroup}`,
      subtitle: this.displayValue,
      data: this,
    };
  }

  getContactGroupListItem(): LookupListItem {
    const group = this.contactGroup ?? '';
    return { code: group, title: `${groupChoiceLabels[this.contactCategory]}_${group}` };
  }
}

/** What a participant can do about the default contact of a category. */
export enum DefaultContactAction {
  ADD = 'ADD',
  SET = 'SET',
  CHANGE = 'CHANGE',
}

const defaultContactActions = {
  CHANGE: { type: DefaultContactAction.CHANGE, label: 'personalData.button.ChangeDefaultContact' },
  SET: { type: DefaultContactAction.SET, label: 'personalData.button.SelectDefaultContact' },
  ADD: { type: DefaultContactAction.ADD, label: 'personalData.button.AddNewContact' },
};

export interface DefaultContact extends Pick<
  ContactDetail,
  'contactCategory' | 'contactGroup' | 'label' | 'displayValue' | 'contact'
> {
  action: { type: DefaultContactAction; label: string } | null;
}

export enum ContactGroupEditStatus {
  FULL = 'FULL',
  PARTIAL = 'PARTIAL',
  NONE = 'NONE',
}

export interface ContactDetailGroup {
  contactGroup: string;
  /** Those that hold something. */
  contactDetails: ContactDetail[];
  groupEditStatus: ContactGroupEditStatus;
  canDelete: boolean;
}

/** What is empty and can't be filled in is nothing to show. */
export function toContactDetails(contacts: ContactRecord[], addresses: AddressRecord[]): ContactDetail[] {
  return [...contacts, ...addresses]
    .map((record) => new ContactDetail(record))
    .filter((detail) => !detail.readonly || !detail.empty);
}

/** One for each category that the participant has or may fill in. */
export function toDefaultContacts(details: ContactDetail[]): DefaultContact[] {
  return groupBy(details, ({ contactCategory }) => contactCategory).map(([category, all]) => {
    const entries = all.filter(({ empty }) => !empty);
    const chosen = entries.find(({ contact }) => contact?.preferred);
    const shown = chosen ?? (entries.length === 1 ? entries[0] : new ContactDetail(category));
    const { contactCategory, contactGroup, label, displayValue, contact } = shown;
    return { contactCategory, contactGroup, label, displayValue, contact, action: actionFor(entries.length, !!chosen) };
  });
}

export function toContactDetailGroups(details: ContactDetail[]): ContactDetailGroup[] {
  return groupBy(details, ({ contactGroup }) => contactGroup ?? '').map(([contactGroup, all]) => {
    const editable = all.filter((detail) => !detail.readonly).length;
    const contactDetails = all.filter(({ empty }) => !empty);
    return {
      contactGroup,
      contactDetails,
      groupEditStatus: editStatus(editable, all.length),
      canDelete:
        contactDetails.length > 0 && contactDetails.every(({ contact }) => !contact?.readonly && !contact?.required),
    };
  });
}

function actionFor(count: number, hasDefault: boolean): DefaultContact['action'] {
  if (count === 0) {
    return defaultContactActions.ADD;
  }
  if (count === 1) {
    return null;
  }
  return hasDefault ? defaultContactActions.CHANGE : defaultContactActions.SET;
}

function editStatus(editable: number, all: number): ContactGroupEditStatus {
  if (editable === 0) {
    return ContactGroupEditStatus.NONE;
  }
  return editable < all ? ContactGroupEditStatus.PARTIAL : ContactGroupEditStatus.FULL;
}

/** In the order in which the keys first appear. */
function groupBy<T, K>(items: T[], keyOf: (item: T) => K): [K, T[]][] {
  const groups = new Map<K, T[]>();
  items.forEach((item) => groups.set(keyOf(item), [...(groups.get(keyOf(item)) ?? []), item]));
  return [...groups];
}

function isContactRecord(record: ContactRecord | AddressRecord): record is ContactRecord {
  return 'contactCategory' in record;
}

/** The parts as they are shown: masked ones are texts too. */
function toPostalAddress({ street, city, postalCode, region, country }: AddressRecord) {
  return {
    street: (street ?? []).map(getDisplayValue),
    city: getDisplayValue(city),
    postalCode: getDisplayValue(postalCode),
    region: getDisplayValue(region),
    country,
  };
}
