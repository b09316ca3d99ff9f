/**
 * Names what the participant can do about the security phone at login: activate it, be asked
 * before skipping it, or have its number shown.
 */
export class ActivatePhoneNumberActivateSecurityPhoneNumber {
  static readonly type = '[ActivatePhoneNumber] Activate Security Phone Number';
}

export class ActivatePhoneNumberSkipSecurityPhoneActivationAlert {
  static readonly type = '[ActivatePhoneNumber] Skip Security Phone Activation Alert';
}

export class ActivatePhoneNumberUpdateSecurityPhoneNumber {
  static readonly type = '[ActivatePhoneNumber] Update Security Phone Number';
  /** An international number. */
  constructor(public readonly phoneNumber: string) {}
}
