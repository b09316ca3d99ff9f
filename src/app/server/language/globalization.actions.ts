import type { GlobalizationInfo } from '@app/base/formatting/globalization-info';

export class GlobalizationGetCountries {
  static readonly type = '[Globalization] Get Countries';
  /** The language of the names, and how long to wait for them where nothing else does. */
  constructor(
    public readonly payload: string,
    public readonly timeout?: number,
  ) {}
}

/** For a page that offers countries: the login goes on without them. */
export class GlobalizationFetchMissingCountries {
  static readonly type = '[Globalization] Fetch Missing Countries';
}

export class GlobalizationSetSelectedCountry {
  static readonly type = '[Globalization] Set Selected Country';
  constructor(public readonly selectedCountryCode: string) {}
}

export class GlobalizationSetGlobalizationInfo {
  static readonly type = '[Globalization] Set Globalization Info';
  constructor(public readonly globalizationInfo: GlobalizationInfo) {}
}

export class GlobalizationSetInitialGlobalizationInfo {
  static readonly type = '[Globalization] Set Initial Globalization Info';
}
