export * from './load-phone-number-rules';
export * from './phone-prefix';
