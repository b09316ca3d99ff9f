export { MessageSeverity } from '../enums';
export * from './deep-copy';
export * from './equals';
export * from './get-hashcode';
export * from './get-type';
export * from './on-property-change';
export * from './server-messages';
export * from './server-values';
export { UnboxDates } from '../formatting/answer-dates';
