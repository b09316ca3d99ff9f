import type { ServerMessage } from '@app/base/messages';
import type { ServerError } from '../web-api/server-exception';

export class ExceptionClearAll {
  static readonly type = '[Exception] Clear All';
}

export class ExceptionServerException {
  static readonly type = '[Exception] Server Exception';
  constructor(public readonly payload: ServerError[]) {}
}

/** An uncaught promise failure arrives wrapped: its own error is the `rejection`. */
export class ExceptionApplicationException {
  static readonly type = '[Exception] Application Exception';
  constructor(public readonly payload: { message: Error | { rejection: Error } }) {}
}

export class ExceptionsSendFieldMessages {
  static readonly type = '[Exceptions] Send Field Messages';
  constructor(public readonly payload: ServerMessage[]) {}
}

export class ExceptionsSendNonFieldMessages {
  static readonly type = '[Exceptions] Send Non-Field Messages';
  constructor(public readonly payload: ServerMessage[]) {}
}

/** What the page on screen says of changes whose outcome is open. It stands whatever else is asked for meanwhile. */
export class ExceptionsTellOpenOutcomes {
  static readonly type = '[Exceptions] Tell Open Outcomes';
  constructor(public readonly texts: string[]) {}
}

export class ExceptionsClearFieldMessages {
  static readonly type = '[Exceptions] Clear Field Messages';
}
