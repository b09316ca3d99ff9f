import { commonSettings, type Settings } from './common-settings';

/** What the release talks to. */
export const settings: Settings = {
  ...commonSettings,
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
};
