import type { AgreementAction, AgreementEntry } from './agreement';

export class LibraryAgreementsFetchAgreements {
  static readonly type = '[LibraryAgreements] Fetch Agreements';
}

/** Fetches the agreements again where they have been fetched before. */
export class LibraryAgreementsRefreshAgreements {
  static readonly type = '[LibraryAgreements] Refresh Agreements';
}

export class LibraryAgreementsSetSelectedLibraryAgreement {
  static readonly type = '[LibraryAgreements] Set Selected Library Agreement';
  constructor(public readonly agreement: AgreementEntry) {}
}

export class LibraryAgreementsUpdateAgreementStatus {
  static readonly type = '[LibraryAgreements] Update agreement status';
  constructor(public readonly payload: { id: AgreementEntry['id']; status: AgreementAction }) {}
}
