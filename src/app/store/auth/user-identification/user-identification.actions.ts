export class UserIdentificationUserIdentification {
  static readonly type = '[UserIdentification] User Identification';
}

export class UserIdentificationResetUserIdentificationForm {
  static readonly type = '[UserIdentification] Reset User Identification Form';
}
