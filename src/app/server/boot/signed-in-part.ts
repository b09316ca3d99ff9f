import {
  createEnvironmentInjector,
  EnvironmentInjector,
  inject,
  Injectable,
  InjectionToken,
  type EnvironmentProviders,
} from '@angular/core';
import { catchError, defer, firstValueFrom, retry, throwError, timeout, TimeoutError, type Observable } from 'rxjs';
import { ServerException } from '../web-api/server-exception';
import { defaultTimeout } from '../web-api/web-api-client';

/** Fetches what the app gives to a session. */
export const IMPORT_SIGNED_IN_PART = new InjectionToken<() => Promise<EnvironmentProviders>>('IMPORT_SIGNED_IN_PART');

/** A lost connection is often back after a moment. */
const furtherTries = { count: 2, delay: 1000 };

/** The part of the app that only a session needs. It comes while the login is on screen, so that the start stays short. */
@Injectable({ providedIn: 'root' })
export class SignedInPart {
  private readonly environment = inject(EnvironmentInjector);
  private readonly importPart = inject(IMPORT_SIGNED_IN_PART, { optional: true });
  private arrival?: Promise<void>;

  /** A part that did not come is fetched anew by the next call. */
  load(): Promise<void> {
    this.arrival ??= this.add().catch((failure) => {
      this.arrival = undefined;
      throw failure;
    });
    return this.arrival;
  }

  /** Lets a session begin once everything is there; fails as a call of the server does. */
  whenLoaded(): Observable<void> {
    return defer(() => this.load()).pipe(
      timeout(defaultTimeout),
      catchError((failure) => {
        const reason = failure instanceof TimeoutError ? 'timeout' : navigator.onLine ? 'error' : 'offline';
        return throwError(() => new ServerException(null, 0, reason));
      }),
    );
  }

  private async add(): Promise<void> {
    if (this.importPart) {
      const providers = await firstValueFrom(defer(this.importPart).pipe(retry(furtherTries)));
      createEnvironmentInjector([providers], this.environment);
    }
  }
}
