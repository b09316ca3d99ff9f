import type { GlobalizationInfo } from '@app/base/formatting/globalization-info';
import type { Capability } from '../session/capabilities.actions';
import type { Prerequisite } from '../actions/prerequisites.actions';
import type { BootUser } from '../session/user.actions';

/** This device as the server's push notifications reach it. */
export interface UserDeviceInfo {
  /** The push registration token. */
  deviceId: string;
  deviceType: 'APPLE' | 'GOOGLE' | null;
  pushOptOut: 'N';
}

/** The server's answer to the first call of a signed-in session. */
export interface BootInfo {
  /** Lowest app version allowed. */
  minTlmVersion?: string | null;
  /** "name=value" or the bare value. */
  talvorCsrfToken2: string;
  mobileAppEligible: boolean;
  logoutUrl?: string | null;
  webAnalytics?: { sessionId: string } | null;
  contactCenterPromoted?: unknown;
  legalEntity?: string | null;
  user: BootUser;
  capabilities: Capability[];
  prerequisites: Prerequisite[];
  translations: { entries: Record<string, string>; globalizationInfo: GlobalizationInfo };
  /** Milliseconds. */
  sessionTimeout: number;
}

export class BootFetchBootInfo {
  static readonly type = '[Boot] Fetch Boot Info';
  /** Whoever has just set a new password must hear of a failure on the page that tells what may have come of it. */
  constructor(public readonly followsChange = false) {}
}

export class BootSetBootInfo {
  static readonly type = '[Boot] Set Boot Info';
  constructor(public readonly payload: BootInfo) {}
}

export class BootUpdateDeviceInformation {
  static readonly type = '[Boot] Update Device Information';
  constructor(public readonly payload: UserDeviceInfo) {}
}
