/** The part of a server's address that all its services share: scheme, host and first path segment. */
export function serviceRootOf(address: string): string {
  const { protocol, host, pathname } = new URL(address, location.href);
  return `${protocol}//${host}/${pathname.split('/')[1]}/`;
}
