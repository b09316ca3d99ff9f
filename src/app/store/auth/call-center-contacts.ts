/** One call centre of the platform. */
export interface CallCenterContact {
  /** Translation key. */
  location: string;
  number: string;
  tollFree: boolean;
}

const contact = (code: string, number: string): CallCenterContact => ({
  location: `global.label.CallCentreLocation_${code}`,
  number,
  tollFree: true,
});

/** Whom a participant can call before the login; the numbers belong to the deployment. */
export const callCenterContacts: readonly CallCenterContact[] = [
  contact('INTL', '+41 44 555 01 00'),
  contact('AU', '+61 2 5550 0100'),
  contact('NZ', '+64 9 555 0100'),
  contact('CH', '+41 44 555 01 00'),
  contact('UK', '+44 20 7946 0100'),
  contact('US', '+1 212 555 0100'),
];
