import type { ContactDetail } from './contact-detail';

export class ContactDataFetchContactDetails {
  static readonly type = '[Contact Data] Fetch Contact Details';
  constructor(public readonly payload?: { isOnboarding: boolean; logOutOnError?: boolean }) {}
}

export class ContactDataRefresh {
  static readonly type = '[Contact Data] Refresh';
}

export class ContactDataSaveOnboardingContactData {
  static readonly type = '[Contact Data] Save Onboarding Contact Data';
  /** Names a contact group and what of it is saved, such as "ADDRESS_PRIVATE". */
  constructor(public readonly category: string) {}
}

export class ContactDataSendDateOfBirthData {
  static readonly type = '[Contact Data] Send Date of birth Data';
}

export class ContactDataSetContactAddressAsDefault {
  static readonly type = '[Contact Data] Set Contact Address As Default';
  constructor(public readonly contactDetail: ContactDetail) {}
}

export class ContactDataStartContactEntry {
  static readonly type = '[Contact Data] Start Contact Entry';
  constructor(
    public readonly contactGroup: string,
    public readonly contactCategory?: string,
  ) {}
}

export class ContactDataRequestContactEntryEditing {
  static readonly type = '[Contact Data] Request Contact Entry Editing';
}

export class ContactDataRequestContactEntrySubmission {
  static readonly type = '[Contact Data] Request Contact Entry Submission';
}

export class ContactDataDeleteContactGroup {
  static readonly type = '[Contact Data] Delete Contact Group';
  constructor(public readonly contactGroup: string) {}
}
