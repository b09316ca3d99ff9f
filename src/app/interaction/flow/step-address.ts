/**
 * The name under which a step that the server names has its page: titles hold blanks, slashes, question marks and
 * letters of every language, which an address would change or cut. Plain keys stay as they are.
 */
export function toStepAddress(title: string): string {
  return encodeURIComponent(title)
    .replace(/[!'()*.~]/g, (sign) => `%${sign.charCodeAt(0).toString(16)}`)
    .replaceAll('%', '~');
}

/** Gives the title back; what somebody typed into the address by hand stays as it is. */
export function fromStepAddress(address: string): string {
  try {
    return decodeURIComponent(address.replaceAll('~', '%'));
  } catch {
    return address;
  }
}
