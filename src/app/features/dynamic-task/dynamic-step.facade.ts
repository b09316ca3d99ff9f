import { inject, Injectable } from '@angular/core';
import { createModelSelector, Store } from '@ngxs/store';
import type { Observable } from 'rxjs';
import { toStepAddress } from '@app/interaction/flow/step-address';
import { FormUpdateFormValidation } from '@app/interaction/form/form.actions';
import { LoadingService } from '@app/interaction/loading/loading.service';
import type { DynamicForm } from '@app/interaction/server-form';
import {
  DynamicTaskExecuteOutcomeWithConfirmation,
  type DynamicTaskOutcome,
} from '@app/store/dynamic-task/dynamic-task.actions';
import { DynamicTaskState } from '@app/store/dynamic-task/dynamic-task.state';
import {
  electionOpen,
  getStepForm,
  getStepOutcomes,
  getStepTitle,
  isLegacySnapshot,
} from '@app/store/dynamic-task/dynamic-tasks.selectors';
import type { StepOutcome } from '@app/store/dynamic-task/server-step';

export interface DynamicStepViewState {
  title: string | null;
  form: DynamicForm | null;
  outcomes: readonly StepOutcome[];
  electionOpen: boolean;
  legacySnapshot: boolean | null;
}

@Injectable({ providedIn: 'root' })
export class DynamicStepFacade {
  private readonly store = inject(Store);
  private readonly loadingService = inject(LoadingService);

  getStepViewState(stepName: string): Observable<DynamicStepViewState> {
    return this.store.select(
      createModelSelector({
        title: getStepTitle(stepName),
        form: getStepForm(stepName),
        outcomes: getStepOutcomes(stepName),
        electionOpen,
        legacySnapshot: isLegacySnapshot(stepName),
      }),
    );
  }

  /** The page stays touchable while the next one comes in. */
  isCurrentStep(stepName: string): boolean {
    return this.store.selectSnapshot(DynamicTaskState.getCurrentStep)?.name === toStepAddress(stepName);
  }

  onOutcome(payload: DynamicTaskOutcome): void {
    const target = payload.outcome?.type;
    this.loadingService.dispatch(new DynamicTaskExecuteOutcomeWithConfirmation(payload), { target });
  }

  updateValidation(path?: string): void {
    this.store.dispatch(new FormUpdateFormValidation(path));
  }
}
