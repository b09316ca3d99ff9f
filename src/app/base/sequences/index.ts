export * from './enumerable';
export * from './enumerator';
export * from './flatten-hierarchy';
export type { Group } from './operators';
export { OrdinalComparer } from './ordinal-comparer';
