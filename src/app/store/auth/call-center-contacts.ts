import { settings } from '@app/base/settings/settings';

/** One call centre of the platform. */
export interface CallCenterContact {
  /** Translation key. */
  location: string;
  number: string;
  tollFree: boolean;
}

/** Whom a participant can call before the login. */
export const callCenterContacts: readonly CallCenterContact[] = Object.entries(settings.callCenterNumbers).map(
  ([location, number]) => ({ location: `global.label.CallCentreLocation_${location}`, number, tollFree: true }),
);
