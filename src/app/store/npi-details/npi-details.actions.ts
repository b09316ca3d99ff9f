/**
 * Two actions without payload: one fetches the identifiers, the other only if fetched before.
 */
export class NpiDetailsFetchNpiDetail {
  static readonly type = '[NPI Details] Fetch NPI Detail';
}

export class NpiDetailsRefreshNpiDetail {
  static readonly type = '[NPI Details] Refresh NPI Detail';
}
