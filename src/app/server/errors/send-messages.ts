import type { GroupedMessages, ServerMessage } from '@app/base/messages';
import { createServerError } from '../web-api/server-exception';
import {
  ExceptionServerException,
  ExceptionsSendFieldMessages,
  ExceptionsSendNonFieldMessages,
} from './exception.actions';
import type { Dispatcher } from './handle-request-errors';

/** What the participant has been told, by a page or by an alert. */
export const toldMessages = new WeakSet<ServerMessage>();

/** The page that has asked shows what it is told; where it is gone, an alert does. */
export function sendMessages(store: Dispatcher, { field, nonField }: GroupedMessages, isPageThere: boolean): void {
  if (isPageThere) {
    store.dispatch([new ExceptionsSendFieldMessages(field), new ExceptionsSendNonFieldMessages(nonField)]);
  } else {
    tellMessages(store, [...nonField, ...field]);
  }
}

export function tellMessages(store: Dispatcher, messages: readonly ServerMessage[]): void {
  const Message = messages.map(({ text }) => text ?? '').join('<br>');
  store.dispatch(new ExceptionServerException([createServerError({ Message })]));
}
