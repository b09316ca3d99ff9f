// Sent from below the state that answers it, beside which that state's other actions stand.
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
