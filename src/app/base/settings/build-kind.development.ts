/**
 * Counterpart of `build-kind.ts` with the opposite value under the same name.
 */
export const productionBuild = false;
