import type { AnonymizableOfString } from '@app/base/types';

export interface BootParticipant {
  userId: string;
  firstName?: AnonymizableOfString | null;
  lastName?: AnonymizableOfString | null;
  locationCountry?: { code: string; name: string } | null;
  lastLogin?: Date | null;
  onboardingStarted?: boolean | null;
  legacyParticipantId?: string | null;
}

/** The participant and the company as the boot answer names them. */
export interface BootUser {
  companyId: string;
  companyShortId: string;
  companyName: string;
  participant: BootParticipant | null;
  admin?: unknown;
  /** Language of the boot answer's texts. */
  translationLocale: string;
  formattingLocale?: string | null;
  reportingCurrency?: unknown;
  oldPasswordRequired?: boolean;
  /** The secret by which a biometric login signs in. */
  fpc?: string;
  surveyGroup?: unknown;
  companyCss?: unknown;
}

export class UserUpdateUser {
  static readonly type = '[User] Update User';
  constructor(public readonly payload: BootUser) {}
}

export class UserUpdateFormattingPreference {
  static readonly type = '[User] Update Formatting Preference';
  /** A locale code. */
  constructor(public readonly payload?: string | null) {}
}

export class UserUpdateFPCForUser {
  static readonly type = '[User] Update FPC For User';
  constructor(public readonly payload: string) {}
}
