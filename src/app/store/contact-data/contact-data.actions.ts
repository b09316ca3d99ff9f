export class ContactDataFetchContactDetails {
  static readonly type = '[Contact Data] Fetch Contact Details';
  constructor(public readonly payload?: { isOnboarding: boolean; logOutOnError: boolean }) {}
}

export class ContactDataRequestContactEntryEditing {
  static readonly type = '[Contact Data] Request Contact Entry Editing';
}
