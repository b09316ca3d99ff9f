export class PasswordLetter2FaChallengeSendPasswordLetter {
  static readonly type = '[PasswordLetter] 2Fa Challenge Send Password Letter';
}
