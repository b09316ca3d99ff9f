import { commonSettings, type Settings } from './common-settings';

const origin = typeof location === 'undefined' ? 'http://localhost' : location.origin;

export const settings: Settings = {
  ...commonSettings,
  environmentHosts: {
    TST: origin,
    SIT: origin,
    DEMO: origin,
    UAT: origin,
    PROD: origin,
    PROD_CN: origin,
    LOCAL: origin,
    NRP: origin,
    TSTNA: origin,
    UATNA: origin,
  },
  contentHost: origin,
  loggerHost: origin,
};
