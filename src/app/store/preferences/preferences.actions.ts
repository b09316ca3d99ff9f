/** One preference as the server keeps it; a kind the app does not know passes through. */
export interface PreferenceItem {
  /**
   * Several items may share a type, as the entries of an ordered list do.
   */
  type: string;
  value: string;
  /**
   * Holds the place in such a list, counted from "0", so the same values in another order are
   * different items.
   */
  qualifier?: string;
}

/**
 * Takes several items at once, so that an ordered list is saved as a whole.
 */
export class PreferencesSetPreferences {
  static readonly type = '[Preferences] Set Preferences';
  constructor(public readonly preferences: PreferenceItem[]) {}
}

export class PreferencesSaveLanguage {
  static readonly type = '[Preferences] Save Language';
  constructor(public readonly code: string) {}
}

export class PreferencesSaveFormat {
  static readonly type = '[Preferences] Save Format';
  /**
   * The code of a format option, such as "de-CH".
   */
  constructor(public readonly code: string) {}
}

export class PreferencesSaveCurrency {
  static readonly type = '[Preferences] Save Currency';
  constructor(public readonly code: string) {}
}

export class PreferencesSaveEmailNotificationOption {
  static readonly type = '[Preferences] Save Email Notification Option';
  /**
   * A boolean here, while the stored preference is a text such as "N".
   */
  constructor(public readonly enabled: boolean) {}
}

export class PreferencesSaveOnboardingFormat {
  static readonly type = '[Preferences] Save Onboarding Format';
  constructor(public readonly code: string) {}
}
