import { EnvironmentBaseUrl, EnvironmentName } from '@app/base/settings/build-config';

/** The environments that have a login-messages file of their own. */
export enum TalvorPlusEnvironment {
  Demo = 'Demo',
  BusinessTest1 = 'BT1',
  BusinessTest2 = 'BT2',
  UserAcceptanceTesting = 'UAT',
  Production = 'PROD',
}

export enum TalvorPlusDataCenter {
  EMEA = 'EMEA',
  NorthAmerica = 'NA',
}

const environments: [TalvorPlusEnvironment, string[]][] = [
  [TalvorPlusEnvironment.BusinessTest1, ['.tst.', '.tst1.']],
  [TalvorPlusEnvironment.BusinessTest2, ['.tst2.']],
  [TalvorPlusEnvironment.UserAcceptanceTesting, ['.uat.', '/uat.']],
  [TalvorPlusEnvironment.Demo, ['.demo.']],
];

export function GetEnvironmentFromUrl(address?: string | null): TalvorPlusEnvironment {
  const searched = addressOrPage(address);
  const found = environments.find(([, fragments]) => fragments.some((fragment) => searched.indexOf(fragment) > 0));
  return found?.[0] ?? TalvorPlusEnvironment.Production;
}

export function IsGeoSpecificUrl(address: string): boolean {
  if (!address?.includes('://')) {
    return false;
  }
  const host = hostOf(address);
  return (
    host === hostOf(EnvironmentBaseUrl[EnvironmentName.TST]) || !!findDataCenter((name) => host.includes(`.${name}.`))
  );
}

/** The first data centre for whose key or code, in lower case, the test holds. */
export function findDataCenter(test: (name: string) => boolean): TalvorPlusDataCenter | undefined {
  return Object.entries(TalvorPlusDataCenter).find((names) => names.some((name) => test(name.toLowerCase())))?.[1];
}

/** The given address in lower case, else that of the page which hosts the app. */
export function addressOrPage(address?: string | null): string {
  return (address?.trim() ? address : pageAddress()).toLowerCase();
}

function pageAddress(): string {
  try {
    return (window.top ?? window).location.href;
  } catch {
    // A page of another origin doesn't show its address.
    return document.location.href;
  }
}

function hostOf(address: string): string {
  return address.toLowerCase().split('://')[1].split('/')[0];
}
