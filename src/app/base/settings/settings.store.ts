import type { Settings } from './settings';

/** What the build for the stores talks to. */
export const settings: Settings = {
  environmentHosts: {
    TST: 'https://participant.tst.talvorplus.example',
    SIT: 'https://participant.tst2.talvorplus-test.example',
    DEMO: 'https://participant.demo.talvorplus.example',
    UAT: 'https://participant.uat.talvorplus.example',
    PROD: 'https://participant.talvorplus.example',
    PROD_CN: 'https://participant.talvorplus-cn.example',
    LOCAL: 'http://localhost:8080',
    NRP: 'https://participant.sandbox.talvorplus-cloud.example',
    TSTNA: 'https://participant.tst1.na.talvorplus-test.example',
    UATNA: 'https://participant.uat.na.talvorplus.example',
  },
  contentHost: 'https://content.talvorplus.example',
  loggerHost: 'https://content.talvorplus.example',
  packageIdentifier: 'com.example.rodaduzaredi',
  browserDeviceIdentifier: '6f1d2c7a-6c0e-4f0e-9a57-6f6f3a1f0c11',
  authenticatorPackageIdentifier: 'com.example.talvoraccess',
  storePages: {
    app: { ios: 'https://apps.example/rodaduzaredi', android: 'https://play.example/rodaduzaredi' },
    authenticator: { ios: 'https://apps.example/talvoraccess', android: 'https://play.example/talvoraccess' },
  },
  callCenterNumbers: {
    INTL: '+41 44 555 01 00',
    AU: '+61 2 5550 0100',
    NZ: '+64 9 555 0100',
    CH: '+41 44 555 01 01',
    UK: '+44 20 7946 0100',
    US: '+1 212 555 0100',
  },
  geoIpCredential: 'Y2xpZW50PXBhcnRpY2lwYW50',
};
