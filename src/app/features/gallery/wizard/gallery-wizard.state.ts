import { inject, Injectable } from '@angular/core';
import { Action, Selector, State, Store, type StateContext } from '@ngxs/store';
import { map } from 'rxjs';
import { delay } from '@app/base/helpers';
import { FlowContextAction, FlowCurrentStepAction, FlowNextAction } from '@app/interaction/flow/flow.actions';
import { FlowFacade } from '@app/interaction/flow/flow.facade';
import {
  flowStep,
  quitAlert,
  type FlowStateModel,
  type FlowStepAction,
  type FlowStepsStateModel,
} from '@app/interaction/flow/flow.types';
import {
  wizardDefaults,
  wizardState,
  wizardStepsDefaults,
  wizardStepsState,
  type WizardActions,
} from '@app/interaction/flow/wizard-states';
import { PageTransition } from '@app/interaction/navigation/page-transition';

export class GallerySetFlowContext extends FlowContextAction {
  static readonly type = '[Gallery] Set Flow Context';
}

export class GallerySetCurrentStep extends FlowCurrentStepAction {
  static readonly type = '[Gallery] Set Current Step';
}

export class GalleryNext extends FlowNextAction {
  static readonly type = '[Gallery] Next';
}

export class GalleryBack {
  static readonly type = '[Gallery] Back';
}

/** Stands for a call of the server that a step waits for. */
export class GalleryLoadPrices {
  static readonly type = '[Gallery] Load Prices';
}

/** Stands for the call that the last press before the end sends. */
export class GallerySendName {
  static readonly type = '[Gallery] Send Name';
}

/** Where the store keeps the form of the step "name". */
export const GALLERY_NAME_FORM = 'flow.galleryFlow.flowCustomState.form';

interface GalleryCustomState {
  form?: { model: { name: string } };
  sentNames?: string[];
}

const actions: WizardActions = {
  setFlowContext: GallerySetFlowContext,
  setCurrentStep: GallerySetCurrentStep,
  next: GalleryNext,
  back: GalleryBack,
};

const next: FlowStepAction = { label: 'Next', stateAction: GalleryNext, loadableUntil: GalleryNext };

const steps = [
  flowStep('start', { actions: { main: next } }),
  flowStep('never-shown', { shouldSkip: true }),
  flowStep('prices', { resolverAction: GalleryLoadPrices, actions: { main: next } }),
  flowStep('name', { actions: { main: { label: 'Next', twoFaRequired: true }, top: { label: 'Clear' } } }),
  flowStep('done', { resolverAction: GallerySendName, canGoBack: false, canQuit: false, showProgressBar: false }),
];

@State<FlowStepsStateModel>({ name: 'galleryFlowSteps', defaults: wizardStepsDefaults(actions, steps) })
@Injectable()
export class GalleryFlowStepsState extends wizardStepsState(actions) {
  @Action(GalleryLoadPrices)
  loadPrices(): Promise<void> {
    return delay(600);
  }
}

@State<FlowStateModel>({
  name: 'galleryFlow',
  defaults: wizardDefaults(actions, {
    name: '/gallery/wizard',
    showProgressBar: true,
    exitPath: ['/gallery/wizards'],
    exitAnimation: PageTransition.SLIDE_UP_DOWN,
    quitAlert: quitAlert(
      { id: 'quit-gallery-alert', headerNlsKey: 'Quit this wizard?', message: 'What you entered will be lost.' },
      'Quit',
      'Continue',
    ),
  }),
})
@Injectable()
export class GalleryFlowState extends wizardState(actions, GalleryFlowStepsState) {
  @Selector()
  static getFlowState({ flowCustomState }: FlowStateModel): GalleryCustomState {
    return flowCustomState ?? {};
  }

  @Action(GallerySendName)
  sendName(context: StateContext<FlowStateModel>): void {
    const customState = GalleryFlowState.getFlowState(context.getState());
    const sentNames = [...(customState.sentNames ?? []), customState.form?.model.name ?? ''];
    context.patchState({ flowCustomState: { ...customState, sentNames } });
  }

  protected initFlow(context: StateContext<FlowStateModel>) {
    return this.enterFirstStep(context, 'start');
  }
}

@Injectable({ providedIn: 'root' })
export class GalleryFlowFacade {
  private readonly store = inject(Store);
  private readonly flowFacade = inject(FlowFacade);

  readonly sentNames$ = this.store.select(GalleryFlowState.getFlowState).pipe(map(({ sentNames }) => sentNames ?? []));

  initFlow(): void {
    this.flowFacade.start('galleryFlow', GallerySetFlowContext);
  }

  next(): void {
    this.store.dispatch(new GalleryNext());
  }
}

export const galleryWizards = { flows: [GalleryFlowState], steps: [GalleryFlowStepsState] };
