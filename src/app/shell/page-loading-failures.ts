import { inject, Injectable } from '@angular/core';
import { NavigationError, Router } from '@angular/router';
import { Store } from '@ngxs/store';
import { filter } from 'rxjs';
import { ExceptionServerException } from '@app/server/errors/exception.actions';
import { ServerException } from '@app/server/web-api/server-exception';

/** As Chromium and Firefox, and as Safari word it. */
const failedImport = /dynamically imported module|importing a module script/i;

/** In a browser a page itself comes over the network. Without this a tap on a tab or a row would do nothing at all. */
@Injectable({ providedIn: 'root' })
export class PageLoadingFailures {
  private readonly router = inject(Router);
  private readonly store = inject(Store);

  tellParticipant(): void {
    this.router.events
      .pipe(filter((event) => event instanceof NavigationError && failedImport.test(String(event.error))))
      .subscribe(() => this.store.dispatch(new ExceptionServerException([new ServerException(null, 0, 'error')])));
  }
}
