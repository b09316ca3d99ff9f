import { inject, Injectable } from '@angular/core';
import type { FormGroup } from '@angular/forms';
import { Store } from '@ngxs/store';
import { combineLatest, map, type Observable } from 'rxjs';
import type { ServerMessage } from '@app/base/types';
import { ExceptionState } from '@app/server/errors/exception.state';
import { FormFacade } from '../form.facade';
import { collectFieldErrors } from '../model';

export interface ServerMessages {
  pageLevelMessages: ServerMessage[];
  fieldLevelMessages: ServerMessage[];
}

@Injectable({ providedIn: 'root' })
export class ExceptionBannerFacade {
  private readonly store = inject(Store);

  readonly viewState$: Observable<ServerMessages> = combineLatest([
    this.store.select(ExceptionState.getNonFieldExceptions),
    this.store.select(ExceptionState.getFieldExceptions),
  ]).pipe(map(([pageLevelMessages, fieldLevelMessages]) => ({ pageLevelMessages, fieldLevelMessages })));

  readonly successOfUpdateFormValidation$ = inject(FormFacade).onUpdateFormValidation$;

  getInvalidFieldErrors(form: FormGroup): Record<string, string> {
    return collectFieldErrors(form, this.store);
  }
}
