import { Store } from '@ngxs/store';
import { defer, EMPTY, map, merge, type Observable, skip, Subject, tap } from 'rxjs';
import type { ServerMessage } from '@app/base/types';
import { ExceptionState } from '@app/server/errors/exception.state';
import { toldMessages } from '@app/server/errors/send-messages';
import { AppInjector } from '@app/interaction/navigation/app-injector';

/**
 * The server's current message for one field: its last one at every change of the messages, or none. What was there
 * before somebody listens is about an earlier entry. Follows the store only while somebody listens, so that a form
 * needs no farewell.
 */
export class ServerFieldMessage {
  private readonly cleared = new Subject<null>();
  private shown: ServerMessage | null = null;

  readonly message$: Observable<ServerMessage | null> = merge(
    this.cleared,
    defer(() => AppInjector.injector?.get(Store).select(ExceptionState.getFieldExceptions) ?? EMPTY).pipe(
      skip(1),
      map((messages) => messages.findLast(({ field }) => field === this.fieldName()) ?? null),
      tap((message) => (this.shown = message)),
    ),
  );

  constructor(private readonly fieldName: () => string | null) {}

  /**
   * Takes the message off the screen until the server names the field again. It has been told: an alert would take the
   * focus from whoever corrects the field already.
   */
  clear(): void {
    if (this.shown) {
      toldMessages.add(this.shown);
    }
    this.cleared.next(null);
  }
}
