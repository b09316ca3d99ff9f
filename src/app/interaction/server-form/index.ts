export * from './dynamic-form';
export * from './form-section-field';
export * from './table-items';
