/**
 * Gives TypeScript callers the browser search's signature; undefined means none found.
 */
export function findChromium(options?: { prefersWhole?: boolean }): string | undefined;
