export class PasswordLetterSendPasswordLetter {
  static readonly type = '[PasswordLetter] Send Password Letter';
}

export class PasswordLetterResetAccount {
  static readonly type = '[PasswordLetter] Reset Account';
}

export class PasswordLetter2FaChallengeSendPasswordLetter {
  static readonly type = '[PasswordLetter] 2Fa Challenge Send Password Letter';
}

export class PasswordLetterRequestPasswordLetterWithConfirmation {
  static readonly type = '[PasswordLetter] Request Password Letter With Confirmation';
}
