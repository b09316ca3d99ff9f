/*
 * Holds the fixed switches of the build and the environment in use. `EnvironmentSelector.set`
 * changes a choice shared by all importers, and `name` and `baseUrl` read it anew at each access,
 * so an address kept from before a change still points to the old environment.
 */
import { productionBuild } from './build-kind';
import { settings } from './settings';

export enum EnvironmentName {
  TST = 'TST',
  SIT = 'SIT',
  DEMO = 'DEMO',
  UAT = 'UAT',
  PROD = 'PROD',
  PROD_CN = 'PROD_CN',
  LOCAL = 'LOCAL',
  NRP = 'NRP',
  TSTNA = 'TSTNA',
  UATNA = 'UATNA',
}

export enum ConnectionMode {
  DEBUG = 'DEBUG',
  RELEASE = 'RELEASE',
}

const basePath = '/TalvorPlusParticipant2/';

/**
 * The hosts carry no closing slash, since `basePath` starts with one.
 */
export const EnvironmentBaseUrl = Object.fromEntries(
  Object.values(EnvironmentName).map((name) => [name, settings.environmentHosts[name] + basePath]),
) as Record<EnvironmentName, string>;

export const BuildConfig = {
  production: productionBuild,
  considerSessionTimer: true,
  reportTimer: 60000,
  isLocalTomcat: false,
  isAdminView: false,
  isConsoleButtonVisible: false,
  allowLocalStorage: true,
  loginMessagesEnvironment: 'PROD',
  connectionMode: ConnectionMode.RELEASE,
};

/** The version of the app; nothing else names it. */
export const AppVersion = { version: '3.28', build: 336 } as const;

export const FeatureFlags = {
  NPI: true,
  ContributionHistory: true,
  ContributionHistoryRecord: true,
  LegacyCashAccountFlow: true,
  usTaxForms: true,
  usTaxFormsEdit: false,
  crsFatcaEdit: false,
};

/**
 * The first entry is both the start value and the fallback, so the order matters. `TST` is a known
 * name but not listed here, so asking for it gives `PROD`.
 */
const scope = [
  EnvironmentName.PROD,
  EnvironmentName.PROD_CN,
  EnvironmentName.UAT,
  EnvironmentName.UATNA,
  EnvironmentName.DEMO,
];
let chosen = scope[0];

/** The environment of the current login; a name this build may not use falls back to production. */
export const EnvironmentSelector = {
  set(name?: string | null): void {
    chosen = scope.find((allowed) => allowed === name) ?? scope[0];
  },
  get name(): EnvironmentName {
    return chosen;
  },
  get baseUrl(): string {
    return EnvironmentBaseUrl[chosen];
  },
};
