import type { GlobalizationInfo } from '@app/base/formatting/globalization-info';

export class GlobalizationGetCountries {
  static readonly type = '[Globalization] Get Countries';
  /** The language of the names. */
  constructor(public readonly payload: string) {}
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
