/**
 * Ask TutorialsState to read back which tutorials have been seen, or to mark some of a page as
 * seen.
 */
export class TutorialsLoadTutorialStatuses {
  static readonly type = '[Tutorials] Load Tutorial Statuses';
}

export class TutorialsCompleteSingleTutorial {
  static readonly type = '[Tutorials] Complete Single Tutorial';
  constructor(
    public readonly targetUrl: string | RegExp,
    /** Without them, every tutorial of the page. */
    public readonly tutorialIDs?: string[] | null,
  ) {}
}
