export * from './field-form-array';
export * from './field-form-control';
export * from './find-control';
export * from './form-errors';
export * from './form-update-mode';
export * from './form-validators';
export * from './form-validity';
