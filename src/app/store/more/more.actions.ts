/**
 * Actions without payload: two open modal pages, the third starts the satisfaction survey.
 */
export class MoreOpenChangePassword {
  static readonly type = '[More] Open Change Password';
}

export class MoreOpenContactUs {
  static readonly type = '[More] Open Contact Us';
}

export class MoreStartUserSurveyFromMore {
  static readonly type = '[More] Start User Survey From More';
}
