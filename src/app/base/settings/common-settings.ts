/** The addresses a deployment may change; the app's own origin serves every environment in development and tests. */
export interface Settings {
  /** Scheme and host of each environment's participant server, without a closing slash. */
  environmentHosts: Record<
    'TST' | 'SIT' | 'DEMO' | 'UAT' | 'PROD' | 'PROD_CN' | 'LOCAL' | 'NRP' | 'TSTNA' | 'UATNA',
    string
  >;
  /** Host of the login-messages file, by environment of that file. */
  contentHost: string;
  /** Host that takes the app's exception logs. */
  loggerHost: string;
  packageIdentifier: string;
  browserDeviceIdentifier: string;
  authenticatorPackageIdentifier: string;
  storePages: {
    app: { ios: string; android: string };
    authenticator: { ios: string; android: string; baidu: string };
  };
  /** Where testers get the authenticator app, and on which hosts they do. */
  authenticatorTest: { downloadPage: string; hosts: string[] };
  /** Whom participants call before the login, in the order in which they are listed; international numbers. */
  callCenterNumbers: Record<'INTL' | 'AU' | 'NZ' | 'CH' | 'UK' | 'US', string>;
  /** Opens the look-up of the participant's region to this app; in Base64. */
  geoIpCredential: string;
}

/** What every build talks to alike. */
export const commonSettings = {
  packageIdentifier: 'com.example.rodaduzaredi',
  browserDeviceIdentifier: '6f1d2c7a-6c0e-4f0e-9a57-6f6f3a1f0c11',
  authenticatorPackageIdentifier: 'com.example.talvoraccess',
  storePages: {
    app: { ios: 'https://apps.example/rodaduzaredi', android: 'https://play.example/rodaduzaredi' },
    authenticator: {
      ios: 'https://apps.example/talvoraccess',
      android: 'https://play.example/talvoraccess',
      baidu: 'https://baidu.example/talvoraccess',
    },
  },
  authenticatorTest: { downloadPage: 'https://test.example/talvoraccess', hosts: ['uat.example', 'tst.example'] },
  callCenterNumbers: {
    INTL: '+41 44 555 01 00',
    AU: '+61 2 5550 0100',
    NZ: '+64 9 555 0100',
    CH: '+41 44 555 01 01',
    UK: '+44 20 7946 0100',
    US: '+1 212 555 0100',
  },
  geoIpCredential: 'Y2xpZW50PXBhcnRpY2lwYW50',
} satisfies Partial<Settings>;
