export * from './enum-to-string';
export * from './number-enumerations';
export * from './text-enumerations';
