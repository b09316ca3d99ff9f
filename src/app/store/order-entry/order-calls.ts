import { inject, Injectable } from '@angular/core';
import { BehaviorSubject, filter, finalize, type Observable, switchMap, take, tap } from 'rxjs';
import { Equals } from '@app/base/types';
import { WebApiService } from '@app/server/web-api/web-api.service';
import { OrderEntryEndpoint } from './order-entry-wizard';

/**
 * The calls that change the order on the server. They may overtake each other on their way there, so a call that the next
 * step builds on waits until those before it have been answered.
 */
@Injectable({ providedIn: 'root' })
export class OrderCalls {
  private readonly webApi = inject(WebApiService);
  private readonly running = new BehaviorSubject<readonly object[]>([]);

  get areRunning(): boolean {
    return this.running.value.length > 0;
  }

  post<T>(action: string, request: object): Observable<T> {
    this.running.next([...this.running.value, request]);
    const end = () => this.running.next(this.running.value.filter((other) => other !== request));
    return this.webApi
      .post<T>(OrderEntryEndpoint.CONTROLLER, action, request)
      .pipe(tap({ next: end, error: end }), finalize(end));
  }

  postLast<T>(action: string, request: object): Observable<T> {
    return this.whenAnswered(request).pipe(switchMap(() => this.post<T>(action, request)));
  }

  /** At once when nothing is on its way, or only calls that say the same as this request. */
  whenAnswered(request?: object): Observable<unknown> {
    return this.running.pipe(
      filter((requests) => requests.every((other) => Equals(other, request))),
      take(1),
    );
  }
}
