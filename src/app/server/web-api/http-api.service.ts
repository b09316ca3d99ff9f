import { inject, Injectable } from '@angular/core';
import { Observable } from 'rxjs';
import { LogService } from '../logging/log.service';
import { WebApiClient, type ClientCallback } from './web-api-client';

/** Calls to addresses outside the participant services, over the web view's own transport. */
@Injectable({ providedIn: 'root' })
export class HttpApiService {
  private readonly logService = inject(LogService);

  get<T = unknown>(address: string): Observable<T> {
    return this.answerOf<T>((callback) => {
      this.logService.Debug('HTTP service call url: ', address);
      new WebApiClient().Get(address, callback);
    });
  }

  post<T = unknown>(address: string, payload: unknown): Observable<T> {
    return this.answerOf<T>((callback) => {
      this.logService.Debug('HTTP service call url: ', address);
      this.logService.Debug('HTTP service call payload: ', payload);
      new WebApiClient().Post(address, payload, callback);
    });
  }

  private answerOf<T>(send: (callback: ClientCallback) => void): Observable<T> {
    return new Observable<T>((subscriber) =>
      send((answer, error) => {
        if (error) {
          this.logService.Error('HTTP service call error data: ', error);
          subscriber.error(error);
        } else {
          subscriber.next(answer as T);
          subscriber.complete();
        }
      }),
    );
  }
}
