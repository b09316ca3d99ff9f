import { tableOf } from '@app/base/types';
import { ContactDataType } from './contact-records';

/** Also the last part of each page's address. */
export enum ContactEntryStep {
  CONTACT_DATA = 'contact-data',
  ADDRESS_DATA = 'address-data',
  CONFIRMATION = 'confirmation',
}

/** What each editing step edits. */
export const CONTACT_ENTRY_STEP_TYPES: Partial<Record<string, ContactDataType>> = tableOf({
  [ContactEntryStep.CONTACT_DATA]: ContactDataType.CONTACT,
  [ContactEntryStep.ADDRESS_DATA]: ContactDataType.ADDRESS,
});
