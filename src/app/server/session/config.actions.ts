/**
 * Carries a single value to ConfigState, as the other two actions here do.
 */
export class ConfigSetBaseUrl {
  static readonly type = '[Config] Set Base Url';
  constructor(public readonly payload: string) {}
}

/**
 * Holds until the next ConfigSetBaseUrl, which puts the build's own environment name back.
 */
export class ConfigSetEnvironment {
  static readonly type = '[Config] Set Environment';
  constructor(public readonly payload: string) {}
}

/**
 * ConfigState ignores zero and negative values and keeps the earlier timeout.
 */
export class ConfigSetSessionTimeout {
  static readonly type = '[Config] Set Session Timeout';
  /** Milliseconds. */
  constructor(public readonly payload: number) {}
}
