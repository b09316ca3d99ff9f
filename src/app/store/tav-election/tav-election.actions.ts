import type { LinkArguments } from '../navigation/link-arguments';

export class TavElectionRequestTavElectionIntroduction {
  static readonly type = '[TAV Election] Request TAV Election Introduction';
  constructor(public readonly queryParams: LinkArguments) {}
}
