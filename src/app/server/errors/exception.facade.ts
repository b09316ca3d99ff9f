import { inject, Injectable } from '@angular/core';
import { Store } from '@ngxs/store';
import { ExceptionState } from './exception.state';

@Injectable({ providedIn: 'root' })
export class ExceptionFacade {
  private readonly store = inject(Store);

  readonly appException$ = this.store.select(ExceptionState.getAppException);
  readonly globalExceptions$ = this.store.select(ExceptionState.getGlobalExceptions);
}
