/** Something the participant has to meet during onboarding. */
export interface Prerequisite {
  type: string;
  status: string;
  mandatory: boolean;
}

export class PrerequisitesSetBootPrerequisites {
  static readonly type = '[Prerequisites] Set Boot Prerequisites';
  constructor(public readonly payload: Prerequisite[]) {}
}

export class PrerequisitesFetchPrerequisites {
  static readonly type = '[Prerequisites] Fetch Prerequisites';
}

export class PrerequisitesPromptOutstandingPrerequisites {
  static readonly type = '[Prerequisites] Prompt Outstanding Prerequisites';
}
