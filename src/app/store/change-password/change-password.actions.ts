export class ChangePasswordChangePassword {
  static readonly type = '[ChangePassword] ChangePassword';
}
