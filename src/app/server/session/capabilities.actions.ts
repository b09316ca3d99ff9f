/** A feature switch sent with the boot answer. */
export interface Capability {
  name: string;
  value: unknown;
}

/**
 * The values are compared exactly, upper and lower case included, with the names in the boot
 * answer.
 */
export enum CapabilityName {
  SHARE_PRICE_VISIBILITY = 'SHARE_PRICE_VISIBILITY',
  CASH_ACCOUNTS = 'CASH_ACCOUNTS',
  GERMAN_TAX_GET = 'GERMAN_TAX_GET',
  BROKERAGE_ACCOUNT_CONFIG = 'BROKERAGE_ACCOUNT_CONFIG',
  /**
   * The value is shorter than the member's name, so look it up through the enum.
   */
  PURCHASE_CYCLE_CONTRIBUTION_DISPLAY = 'PURCHASE_CYCLE_CONTRIB_DISPLAY',
  PHS_SWITCH = 'PHS_SWITCH',
}

export class CapabilitiesSetBootCapabilities {
  static readonly type = '[Capabilities] Set Boot Capabilities';
  constructor(public readonly payload: Capability[]) {}
}
