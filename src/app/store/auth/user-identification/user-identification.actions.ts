export class UserIdentificationResetUserIdentificationForm {
  static readonly type = '[UserIdentification] Reset User Identification Form';
}
