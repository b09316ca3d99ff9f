export type { GlobalMessage, GroupedMessages, ServerMessage } from '../types';
export * from './exception-messages';
