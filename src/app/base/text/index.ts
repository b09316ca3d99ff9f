export * from './bytes';
export * from './get-hash';
export * from './latinise';
export * from './replace';
export * from './texts';
