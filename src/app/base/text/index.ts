export * from './bytes';
export * from './get-hash';
export * from './latinise';
export * from './mask';
export * from './replace';
export * from './texts';
