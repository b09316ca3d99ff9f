export { enumToString } from '../enums';
export * from './anonymizable';
export * from './app-version';
export * from './elements';
export * from './query-string';
export * from './reduces-motion';
export * from './sanitize-html';
export * from './small-helpers';
