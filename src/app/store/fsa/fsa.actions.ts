import type { FsaRequestType } from '@app/base/enums';

/** Fetches the allowance as the accounts page shows it. */
export class FsaRequestFsaEntryDetails {
  static readonly type = '[FSA] Request FSA Entry Details';
}

/** Fetches it again where it has been fetched before. */
export class FsaRefreshDetails {
  static readonly type = '[FSA] Refresh Details';
}

export class FsaRequestFsaDetails {
  static readonly type = '[FSA] Request FSA Details';
}

export class FsaSetRequestType {
  static readonly type = '[FSA] Set Request Type';
  constructor(public readonly type: FsaRequestType) {}
}

export class FsaSetRolloverRequestType {
  static readonly type = '[FSA] Set Rollover Request Type';
  constructor(public readonly type: FsaRequestType) {}
}

export class FsaRequestTaxpayerDetails {
  static readonly type = '[FSA] Request Taxpayer Details';
}

export class FsaRequestFsaSummary {
  static readonly type = '[FSA] Request FSA Summary';
}

export class FsaSubmitFsaAccount {
  static readonly type = '[FSA] Submit FSA Account';
}

export class FsaFsaCompleted {
  static readonly type = '[FSA] FSA Completed';
}
