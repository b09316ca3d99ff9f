import { AppVersion } from '../settings/build-config';

/** Whether this client is not older than the version a server asks for. */
export function isAppVersionAtLeast(minimum: string | null | undefined, version: string = AppVersion.version): boolean {
  if (!minimum || !version) {
    return true;
  }
  const asked = minimum.split('.');
  const own = version.split(' ')[0].split('.');
  for (let position = 0; position < Math.max(asked.length, own.length); position++) {
    const difference = parseInt(own[position] ?? '0', 10) - parseInt(asked[position] ?? '0', 10);
    if (difference) {
      return difference > 0;
    }
  }
  return true;
}
