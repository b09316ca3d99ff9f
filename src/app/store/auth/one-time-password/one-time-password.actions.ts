export class OneTimePasswordVerifyOneTimePassword {
  static readonly type = '[OneTimePassword] Verify One Time Password';
}
