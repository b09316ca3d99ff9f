import { inject, Injectable } from '@angular/core';
import { Action, State, Store, type StateContext } from '@ngxs/store';
import { delay } from '@app/base/helpers';
import { MessageSeverity } from '@app/base/enums';
import { PageTransition } from '@app/store/navigation/page-transition';
import { BaseFlowStepsState } from '@app/store/flow/base-flow-steps.state';
import { BaseFlowState } from '@app/store/flow/base-flow.state';
import { FlowInitContext } from '@app/store/flow/flow.actions';
import {
  flowDefaults,
  QUIT_WITH_CONFIRMATION,
  type FlowNextPayload,
  type FlowStateModel,
  type FlowStep,
  type FlowStepsStateModel,
  type SetCurrentStepPayload,
} from '@app/store/flow/flow.types';

export class GallerySetFlowContext {
  static readonly type = '[Gallery] Set Flow Context';
}

export class GallerySetCurrentStep {
  static readonly type = '[Gallery] Set Current Step';
  constructor(public readonly payload: SetCurrentStepPayload) {}
}

export class GalleryNext {
  static readonly type = '[Gallery] Next';
  constructor(public readonly payload?: FlowNextPayload) {}
}

export class GalleryBack {
  static readonly type = '[Gallery] Back';
}

/** Stands for a call of the server that a step waits for. */
export class GalleryLoadPrices {
  static readonly type = '[Gallery] Load Prices';
}

const step = (name: string, own: Partial<FlowStep> = {}): FlowStep => ({
  name,
  canGoBack: true,
  canQuit: true,
  ignoreQuitAlert: false,
  actions: { main: { label: 'Next', stateAction: GalleryNext, loadableUntil: GalleryNext } },
  ...own,
});

const steps = [
  step('start'),
  step('never-shown', { shouldSkip: true }),
  step('prices', { resolverAction: GalleryLoadPrices }),
  step('name', {
    actions: { main: { label: 'Next', twoFaRequired: true }, top: { label: 'Clear' } },
  }),
  step('done', { canGoBack: false, canQuit: false, showProgressBar: false, actions: undefined }),
];

@State<FlowStepsStateModel>({
  name: 'galleryFlowSteps',
  defaults: { steps, setCurrentStepAction: GallerySetCurrentStep, nextAction: GalleryNext },
})
@Injectable()
export class GalleryFlowStepsState extends BaseFlowStepsState {
  @Action(GalleryNext)
  next(context: StateContext<FlowStepsStateModel>, { payload }: GalleryNext) {
    return this.doNext(context, payload);
  }

  @Action(GalleryLoadPrices)
  loadPrices(): Promise<void> {
    return delay(600);
  }
}

@State<FlowStateModel>({
  name: 'galleryFlow',
  defaults: flowDefaults({
    name: '/gallery/wizard',
    showProgressBar: true,
    exitPath: ['/gallery/wizards'],
    exitAnimation: PageTransition.SLIDE_UP_DOWN,
    setCurrentStepAction: GallerySetCurrentStep,
    nextAction: GalleryNext,
    backAction: GalleryBack,
    quitAlert: {
      id: 'quit-gallery-alert',
      headerNlsKey: 'Quit this wizard?',
      message: 'What you entered will be lost.',
      alertLevel: MessageSeverity.WARNING,
      actions: [
        { text: 'Quit', action: QUIT_WITH_CONFIRMATION, cssClass: 'destructive' },
        { text: 'Continue', action: 'cancel-quit' },
      ],
    },
  }),
})
@Injectable()
export class GalleryFlowState extends BaseFlowState {
  @Action(GallerySetFlowContext)
  start(context: StateContext<FlowStateModel>) {
    return this.setFlowContext(context, GalleryFlowStepsState, true);
  }

  @Action(GallerySetCurrentStep)
  enter(context: StateContext<FlowStateModel>, { payload }: GallerySetCurrentStep) {
    return this.setCurrentStep(context, payload);
  }

  @Action(GalleryNext)
  next(context: StateContext<FlowStateModel>, { payload }: GalleryNext) {
    return payload ? undefined : this.doNext(context);
  }

  @Action(GalleryBack)
  back(context: StateContext<FlowStateModel>) {
    return this.doBack(context);
  }

  protected initFlow(context: StateContext<FlowStateModel>) {
    return context.dispatch(new GallerySetCurrentStep({ path: 'start', state: { canGoBack: false } }));
  }
}

@Injectable({ providedIn: 'root' })
export class GalleryFlowFacade {
  private readonly store = inject(Store);

  initFlow(): void {
    this.store.dispatch([new FlowInitContext('galleryFlow'), new GallerySetFlowContext()]);
  }

  next(): void {
    this.store.dispatch(new GalleryNext());
  }
}

export const galleryWizards = { flows: [GalleryFlowState], steps: [GalleryFlowStepsState] };
