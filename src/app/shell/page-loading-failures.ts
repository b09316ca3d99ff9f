import { inject, Injectable } from '@angular/core';
import { NavigationError, Router } from '@angular/router';
import { Store } from '@ngxs/store';
import { filter } from 'rxjs';
import { ExceptionServerException } from '@app/server/errors/exception.actions';
import { tellOwnError } from '@app/server/errors/tell-own-error';
import { ServerException } from '@app/server/web-api/server-exception';

/** As Chromium and Firefox, and as Safari word it. */
const failedImport = /dynamically imported module|importing a module script/i;

/**
 * In a browser a page itself comes over the network, and one may fail on the data it opens with. Without this a tap on a
 * tab or a row would do nothing at all.
 */
@Injectable({ providedIn: 'root' })
export class PageLoadingFailures {
  private readonly router = inject(Router);
  private readonly store = inject(Store);

  tellParticipant(): void {
    this.router.events.pipe(filter((event) => event instanceof NavigationError)).subscribe(({ error }) => {
      if (failedImport.test(String(error))) {
        this.store.dispatch(new ExceptionServerException([new ServerException(null, 0, 'error')]));
      } else {
        tellOwnError(this.store, error);
      }
    });
  }
}
