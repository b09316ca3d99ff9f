import { inject, Injectable } from '@angular/core';
import { createModelSelector, Store } from '@ngxs/store';
import type { Observable } from 'rxjs';
import type { ServerMessage } from '@app/base/types';
import type { TriggerLinkRequest } from '@app/interaction/symbolic-links/symbolic-links.actions';
import { LoadingService } from '@app/interaction/loading/loading.service';
import type { DynamicForm, DynamicFormData } from '@app/interaction/server-form';
import type { StepOutcome } from '@app/store/dynamic-task/server-step';
import {
  FlexFormsCloseFlexFormsFlow,
  FlexFormsExecuteFlexFormsOutcome,
} from '@app/store/flex-forms/flex-forms.actions';
import {
  getMessages,
  getStepBodyTemplate,
  getStepFooterTemplate,
  getStepHeaderTemplate,
  getStepOutcomes,
  isTwoFaRequired,
} from '@app/store/flex-forms/flex-forms.selectors';
import { getInitInformation } from '@app/store/flex-forms/flex-forms.token';

export interface FlexFormsStepViewState {
  headerTemplate: DynamicForm | null;
  bodyTemplate: DynamicForm | null;
  /** Option buttons in place of the step's own. */
  footerTemplate: DynamicForm | null;
  outcomes: readonly StepOutcome[];
  messages: readonly ServerMessage[];
  twoFaRequired: boolean;
  initInfo: TriggerLinkRequest | null;
}

@Injectable({ providedIn: 'root' })
export class FlexFormsStepFacade {
  private readonly store = inject(Store);
  private readonly loadingService = inject(LoadingService);

  getStepViewState(stepName: string): Observable<FlexFormsStepViewState> {
    return this.store.select(
      createModelSelector({
        headerTemplate: getStepHeaderTemplate(stepName),
        bodyTemplate: getStepBodyTemplate(stepName),
        footerTemplate: getStepFooterTemplate(stepName),
        outcomes: getStepOutcomes(stepName),
        messages: getMessages(stepName),
        twoFaRequired: isTwoFaRequired(stepName),
        initInfo: getInitInformation,
      }),
    );
  }

  executeOutcome(outcome: StepOutcome, stepName: string, data: DynamicFormData, target: string): void {
    this.loadingService.dispatch(new FlexFormsExecuteFlexFormsOutcome({ outcome, stepName, data }), { target });
  }

  closeFlexFormsFlow(stepName: string): void {
    this.store.dispatch(new FlexFormsCloseFlexFormsFlow(stepName));
  }
}
