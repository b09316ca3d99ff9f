import { inject, Injectable } from '@angular/core';
import { Actions, createModelSelector, ofActionSuccessful, Store } from '@ngxs/store';
import { getLastActionedAlert } from '@app/interaction/alert/alert.actions';
import { LoadingService } from '@app/interaction/loading/loading.service';
import type { DynamicFormData } from '@app/interaction/server-form/dynamic-form';
import { IdentityQuestionnaireVerifyIdentityQuestionnaire } from '@app/store/auth/identity-questionnaire/identity-questionnaire.actions';
import { UserIdentificationState } from '@app/store/auth/user-identification/user-identification.state';

const getViewState = createModelSelector({
  form: UserIdentificationState.getIdentityQuestionnaireForm,
  emailId: UserIdentificationState.getEmailId,
});

@Injectable({ providedIn: 'root' })
export class IdentityQuestionnaireFacade {
  private readonly store = inject(Store);
  private readonly loadingService = inject(LoadingService);

  readonly lastAlert$ = this.store.select(getLastActionedAlert);
  readonly viewState$ = this.store.select(getViewState);
  readonly successVerifyIdentityQuestionnaire$ = inject(Actions).pipe(
    ofActionSuccessful(IdentityQuestionnaireVerifyIdentityQuestionnaire),
  );

  /** Without data the answer given before is sent again. */
  verifyIdentityQuestionnaire(data: DynamicFormData | null, target?: string, sendNewPassword = false): void {
    this.loadingService.dispatch(new IdentityQuestionnaireVerifyIdentityQuestionnaire(data, sendNewPassword), {
      target,
    });
  }
}
