export class PrerequisitesFetchPrerequisites {
  static readonly type = '[Prerequisites] Fetch Prerequisites';
}

export class PrerequisitesPromptOutstandingPrerequisites {
  static readonly type = '[Prerequisites] Prompt Outstanding Prerequisites';
}
