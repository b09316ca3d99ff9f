import { Injectable } from '@angular/core';
import { Selector, State, StateToken, type StateContext } from '@ngxs/store';
import type { Observable } from 'rxjs';
import { FlowContextAction, FlowCurrentStepAction, FlowNextAction } from '@app/interaction/flow/flow.actions';
import { quitAlert, type FlowStateModel, type FlowStepsStateModel } from '@app/interaction/flow/flow.types';
import { wizardDefaults, wizardState, type WizardActions } from '@app/interaction/flow/wizard-states';
import { PageTransition } from '@app/interaction/navigation/page-transition';
import type { FsaStep } from './fsa-wizard';

export class FlowSetFsaFlowContext extends FlowContextAction {
  static readonly type = '[Flow] Set FSA Flow Context';
}

export class FlowSetFsaCurrentStep extends FlowCurrentStepAction {
  static readonly type = '[Flow] Set FSA Current Step';
}

export class FlowFsaNext extends FlowNextAction {
  static readonly type = '[Flow] FSA Next';
}

export class FlowFsaBack {
  static readonly type = '[Flow] FSA Back';
}

export class FlowSetFsaExitPath {
  static readonly type = '[Flow] Set FSA Exit Path';
  constructor(public readonly payload?: { exitPath?: string[] }) {}
}

export const FSA_FLOW = 'FsaFlow';

/** The step table is there only once a participant has logged in; this state is there before. */
export const FSA_STEPS = new StateToken<FlowStepsStateModel>('FsaFlowSteps');

export const fsaFlowActions: WizardActions = {
  setFlowContext: FlowSetFsaFlowContext,
  setCurrentStep: FlowSetFsaCurrentStep,
  next: FlowFsaNext,
  back: FlowFsaBack,
  setExitPath: FlowSetFsaExitPath,
};

/** The request of a German tax allowance as a wizard. */
@State<FlowStateModel>({
  name: FSA_FLOW,
  defaults: wizardDefaults(fsaFlowActions, {
    name: '/fsa',
    showProgressBar: true,
    exitPath: [''],
    exitAnimation: PageTransition.SLIDE_UP_DOWN,
    quitAlert: quitAlert(
      { id: 'quit-fsa-alert', headerNlsKey: 'germanTax.title.QuitTask', message: 'germanTax.text.QuitTask' },
      'germanTax.button.Quit',
      'germanTax.button.Continue',
    ),
  }),
})
@Injectable()
export class FsaFlowState extends wizardState(fsaFlowActions, FSA_STEPS) {
  @Selector()
  static getFlowState({ flowCustomState }: FlowStateModel): FlowStateModel['flowCustomState'] {
    return flowCustomState;
  }

  protected initFlow(context: StateContext<FlowStateModel>): Observable<unknown> {
    // A type and no value: what the wizard needs beside this state is not for every start.
    return this.enterFirstStep(context, 'details' satisfies typeof FsaStep.FSA_DETAILS);
  }
}
