/**
 * A table in which words from outside are looked up: an address, a server's code, a name in a link. Unlike a plain object
 * it knows no "constructor", nor anything else that nobody has put in.
 */
export function tableOf<Entries extends object>(entries: Entries): Entries {
  return Object.assign(Object.create(null) as Entries, entries);
}
