/** An address of the login, beside or above the page that a base names. */
export function ConstructUrl(relative?: string | null, base?: string | null): string {
  const start = base?.trim() ? base : location.href.split('?')[0];
  const end = start.includes('?') ? (relative ?? '').replace('?', '&') : (relative ?? '');
  const [climb] = /^(\.\.\/)*/.exec(end) ?? [''];
  if (!climb) {
    return start + end;
  }
  const segments = start.split('/');
  return [...segments.slice(0, -1 - climb.length / '../'.length), end.slice(climb.length)].join('/');
}
