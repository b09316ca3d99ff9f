import { inject, Injectable } from '@angular/core';
import type { FormGroup } from '@angular/forms';
import { createModelSelector, Store } from '@ngxs/store';
import type { ServerMessage } from '@app/base/types';
import { ExceptionState } from '@app/server/errors/exception.state';
import { FormFacade } from '../form.facade';
import { collectFieldErrors } from '../model';

export interface ServerMessages {
  pageLevelMessages: ServerMessage[];
  fieldLevelMessages: ServerMessage[];
}

const getViewState = createModelSelector({
  pageLevelMessages: ExceptionState.getNonFieldExceptions,
  fieldLevelMessages: ExceptionState.getFieldExceptions,
});

@Injectable({ providedIn: 'root' })
export class ExceptionBannerFacade {
  private readonly store = inject(Store);

  readonly viewState$ = this.store.select(getViewState);
  readonly successOfUpdateFormValidation$ = inject(FormFacade).onUpdateFormValidation$;

  getInvalidFieldErrors(form: FormGroup): Record<string, string> {
    return collectFieldErrors(form, this.store);
  }
}
