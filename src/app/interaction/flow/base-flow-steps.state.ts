import { inject } from '@angular/core';
import { Store, type StateContext } from '@ngxs/store';
import { EMPTY, filter, of, switchMap, tap, type Observable } from 'rxjs';
import { tellOwnError } from '@app/server/errors/tell-own-error';
import { NavigationService } from '../navigation/navigation.service';
import { getCurrentFlow, getCurrentFlowName, getRun, isStillWanted } from './flow.selectors';
import type { FlowNextPayload, FlowStepsStateModel } from './flow.types';

type FlowStepsContext = StateContext<FlowStepsStateModel>;

/** The steps of a wizard: prepares the step asked for and enters it, or passes over it to the one behind. */
export abstract class BaseFlowStepsState {
  protected readonly store = inject(Store);
  private readonly navigationService = inject(NavigationService);
  private latestPress = 0;

  doNext(context: FlowStepsContext, payload?: FlowNextPayload | null): Observable<unknown> {
    const { steps, setCurrentStepAction } = context.getState();
    const step = payload && steps.find(({ name }) => name === payload.step);
    const wizard = this.store.selectSnapshot(getCurrentFlow);
    // An answer may come after the wizard was left, and the address of a step would start it again.
    if (!step || !setCurrentStepAction || wizard?.setCurrentStepAction !== setCurrentStepAction) {
      return EMPTY;
    }
    const flowName = this.store.selectSnapshot(getCurrentFlowName);
    const run = this.store.selectSnapshot(getRun);
    const isLeft = () => this.store.selectSnapshot(getRun) !== run;
    const press = payload.press ?? ++this.latestPress;
    // The page takes entries and presses again once the first step has been passed over. A newer press tells the server
    // something else than an answer to this one says.
    const isOvertaken = () => !!payload.press && press !== this.latestPress && step.canGoBack;
    // Until the page beneath is there the wizard is still at this one.
    const isGoingBack = () => this.navigationService.isSteppingBack && step.canGoBack;
    const isWanted = isStillWanted(step, flowName, wizard.flowSteps[wizard.currentStepIndex]);
    const prepared: Observable<unknown> = step.resolverAction
      ? context.dispatch(new step.resolverAction())
      : of(undefined);
    return prepared.pipe(
      tap({ error: (error) => tellOwnError(context, error) }),
      filter(() => !isLeft() && !isOvertaken() && !isGoingBack() && this.store.selectSnapshot(isWanted)),
      switchMap(() => {
        const skips = typeof step.shouldSkip === 'function' ? step.shouldSkip(this.store) : step.shouldSkip;
        const { pathParam } = payload;
        return skips
          ? this.passOver(context, payload.step, press)
          : context.dispatch(new setCurrentStepAction({ path: payload.step, pathParam, state: step }));
      }),
    );
  }

  private passOver(context: FlowStepsContext, stepName: string, press: number): Observable<unknown> {
    const { steps, nextAction } = context.getState();
    const next = steps[steps.findIndex(({ name }) => name === stepName) + 1];
    return next && nextAction ? context.dispatch(new nextAction({ step: next.name, press })) : EMPTY;
  }
}
