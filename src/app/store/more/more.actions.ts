export class MoreOpenDocuments {
  static readonly type = '[More] Open Documents';
}

export class MoreOpenTasks {
  static readonly type = '[More] Open Tasks';
}

export class MoreOpenAgreements {
  static readonly type = '[More] Open Agreements';
}

export class MoreOpenUserDetails {
  static readonly type = '[More] Open User Details';
}

export class MoreOpenUserAccounts {
  static readonly type = '[More] Open User Accounts';
}

export class MoreOpenUserSecurity {
  static readonly type = '[More] Open User Security';
}

export class MoreOpenUserPreferences {
  static readonly type = '[More] Open User Preferences';
}

export class MoreOpenChangePassword {
  static readonly type = '[More] Open Change Password';
}

export class MoreOpenContactUs {
  static readonly type = '[More] Open Contact Us';
}

export class MoreStartUserSurveyFromMore {
  static readonly type = '[More] Start User Survey From More';
}
