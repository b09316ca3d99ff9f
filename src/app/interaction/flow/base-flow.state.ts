import { inject, type Type } from '@angular/core';
import { Router } from '@angular/router';
import { Store, type StateContext, type StateToken } from '@ngxs/store';
import { EMPTY, firstValueFrom, type Observable } from 'rxjs';
import { NavigationService } from '../navigation/navigation.service';
import type { BaseFlowStepsState } from './base-flow-steps.state';
import { FlowNavigateForward } from './flow.actions';
import type { FlowStateModel, FlowStep, FlowStepsStateModel, SetCurrentStepPayload } from './flow.types';

type FlowContext = StateContext<FlowStateModel>;

/** How a wizard starts and moves from step to step. Each wizard's state names its actions and its first step. */
export abstract class BaseFlowState {
  protected readonly store = inject(Store);
  protected readonly navigationService = inject(NavigationService);
  private readonly router = inject(Router);
  protected isEnteringStep = false;

  /** Chooses the first step and enters it by the wizard's own action. */
  protected abstract initFlow(context: FlowContext): Observable<unknown> | void;

  /**
   * Without `addOptions` the steps stay as the last run left them. A wizard that every start loads names its step table
   * by a token, since the class would come with it.
   */
  setFlowContext(
    context: FlowContext,
    stepsState: Type<BaseFlowStepsState> | StateToken<FlowStepsStateModel>,
    addOptions: boolean,
  ): Observable<unknown> | void {
    if (addOptions) {
      const { steps } = this.store.selectSnapshot(stepsState as StateToken<FlowStepsStateModel>);
      context.patchState({ flowSteps: [...steps] });
    }
    this.isEnteringStep = false;
    context.patchState({ currentStepIndex: 0, flowCustomState: {} });
    return this.initFlow(context);
  }

  /** The first step has nothing to go back to. */
  protected enterFirstStep(context: FlowContext, path: string, state?: Partial<FlowStep>): Observable<unknown> {
    const { flowSteps, setCurrentStepAction } = context.getState();
    const currentStepIndex = findStep(flowSteps, path);
    return setCurrentStepAction
      ? context.dispatch(new setCurrentStepAction({ path, currentStepIndex, state: { canGoBack: false, ...state } }))
      : EMPTY;
  }

  /** Completes when the page is open. A page that can't be opened leaves the wizard on the step it was. */
  async setCurrentStep(context: FlowContext, payload: SetCurrentStepPayload): Promise<void> {
    const { name, flowSteps, currentStepIndex: formerStepIndex } = context.getState();
    const currentStepIndex = findStep(flowSteps, payload.path, payload.pathParam);
    if (currentStepIndex < 0) {
      return;
    }
    const step = mergeStep(flowSteps[currentStepIndex], payload.state);
    context.patchState({ flowSteps: flowSteps.with(currentStepIndex, step), currentStepIndex });
    const address = this.getUrlSegment([name, payload.path, step.pathParam]);
    const animationDirection = payload.fromBack ? 'back' : 'forward';
    this.isEnteringStep = true;
    const opened = context.dispatch(new FlowNavigateForward([address], { animated: true, animationDirection }));
    try {
      await firstValueFrom(opened, { defaultValue: undefined });
    } catch (failure) {
      if (context.getState().currentStepIndex === currentStepIndex) {
        context.patchState({ currentStepIndex: formerStepIndex });
      }
      throw failure;
    } finally {
      this.isEnteringStep = false;
    }
  }

  setExitPath(context: FlowContext, { exitPath }: { exitPath?: string[] | null }): void {
    context.patchState({ exitPath: exitPath ?? ['/main'] });
  }

  /** Asks the step table for the next step. A press while a page is still opening would pass over that page. */
  doNext(context: FlowContext): Observable<unknown> | void {
    const { flowSteps, currentStepIndex, nextAction } = context.getState();
    const next = flowSteps[currentStepIndex + 1];
    if (next && nextAction && !this.isEnteringStep) {
      return context.dispatch(new nextAction({ step: next.name, pathParam: next.pathParam ?? null }));
    }
  }

  async doBack(context: FlowContext): Promise<void> {
    await this.navigationService.stepBack((address) => !!findShownStep(context.getState(), address));
    const { setCurrentStepAction, ...wizard } = context.getState();
    const step = findShownStep(wizard, this.router.url);
    if (step && setCurrentStepAction) {
      const { name: path, pathParam, canGoBack } = step;
      context.dispatch(new setCurrentStepAction({ path, pathParam, state: { canGoBack }, fromBack: true }));
    }
  }

  getUrlSegment(parts: (string | null | undefined)[]): string {
    return parts.filter((part) => part != null && part !== '').join('/');
  }
}

/** Whether the address is one of the wizard's pages. */
export function isAddressOf({ name }: Pick<FlowStateModel, 'name'>, address: string): boolean {
  const base = name.startsWith('/') ? name : `/${name}`;
  return `${address.split(/[?#]/)[0]}/`.startsWith(`${base}/`);
}

/** The step whose page has the address. */
export function findShownStep(
  { name, flowSteps }: Pick<FlowStateModel, 'name' | 'flowSteps'>,
  address: string,
): FlowStep | undefined {
  const [, path, pathParam] = extractPathNameAndParam(address, name);
  return flowSteps[findStep(flowSteps, path, pathParam)];
}

/** The parts of an address behind the wizard's own: an empty one, the step and what tells it from its namesakes. */
function extractPathNameAndParam(address: string, name: string): string[] {
  const path = address.split(/[?#]/)[0];
  const position = path.lastIndexOf(`${name}/`);
  return position < 0 ? [] : path.slice(position + name.length).split('/');
}

function findStep(steps: FlowStep[], name: string, pathParam?: string | null): number {
  return steps.findIndex((step) => step.name === name && (pathParam == null || step.pathParam === pathParam));
}

/** How a step is reached stays its own, and a field without a value takes nothing away. */
function mergeStep(step: FlowStep, state: Partial<FlowStep> = {}): FlowStep {
  const changes = Object.fromEntries(
    Object.entries(state).filter(
      ([field, value]) => value !== undefined && field !== 'resolverAction' && field !== 'shouldSkip',
    ),
  );
  return { ...step, ...changes };
}
