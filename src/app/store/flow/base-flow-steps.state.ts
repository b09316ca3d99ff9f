import { inject } from '@angular/core';
import { Store, type StateContext } from '@ngxs/store';
import { EMPTY, filter, of, switchMap, type Observable } from 'rxjs';
import { getCurrentFlow } from './flow.selectors';
import type { FlowNextPayload, FlowStateModel, FlowStep, FlowStepsStateModel } from './flow.types';

type FlowStepsContext = StateContext<FlowStepsStateModel>;

/** The steps of a wizard: prepares the step asked for and enters it, or passes over it to the one behind. */
export abstract class BaseFlowStepsState {
  protected readonly store = inject(Store);

  doNext(context: FlowStepsContext, payload?: FlowNextPayload | null): Observable<unknown> {
    const { steps, setCurrentStepAction } = context.getState();
    const step = payload && steps.find(({ name }) => name === payload.step);
    const wizard = this.store.selectSnapshot(getCurrentFlow);
    // An answer may come after the wizard was left, and the address of a step would start it again.
    if (!step || !setCurrentStepAction || wizard?.setCurrentStepAction !== setCurrentStepAction) {
      return EMPTY;
    }
    const prepared: Observable<unknown> = step.resolverAction
      ? context.dispatch(new step.resolverAction())
      : of(undefined);
    return prepared.pipe(
      filter(() => this.isStillWanted(step, wizard)),
      switchMap(() => {
        const skips = typeof step.shouldSkip === 'function' ? step.shouldSkip(this.store) : step.shouldSkip;
        const { pathParam } = payload;
        return skips
          ? this.passOver(context, payload.step)
          : context.dispatch(new setCurrentStepAction({ path: payload.step, pathParam, state: step }));
      }),
    );
  }

  /** Not by somebody who has quit or gone back in the meantime; only what cannot be taken back is told all the same. */
  private isStillWanted({ canGoBack }: FlowStep, { name, currentStepIndex }: FlowStateModel): boolean {
    const wizard = this.store.selectSnapshot(getCurrentFlow);
    return wizard?.name === name && (!canGoBack || wizard.currentStepIndex >= currentStepIndex);
  }

  private passOver(context: FlowStepsContext, stepName: string): Observable<unknown> {
    const { steps, nextAction } = context.getState();
    const next = steps[steps.findIndex(({ name }) => name === stepName) + 1];
    return next && nextAction ? context.dispatch(new nextAction({ step: next.name })) : EMPTY;
  }
}
