import { Injectable } from '@angular/core';
import { Selector, State, StateToken, type StateContext } from '@ngxs/store';
import type { Observable } from 'rxjs';
import { quitAlert, type FlowStateModel, type FlowStepsStateModel } from '@app/interaction/flow/flow.types';
import { wizardDefaults, wizardState, type WizardActions } from '@app/interaction/flow/wizard-states';
import { PageTransition } from '@app/interaction/navigation/page-transition';
import {
  FlowFsaBack,
  FlowFsaNext,
  FlowSetFsaCurrentStep,
  FlowSetFsaExitPath,
  FlowSetFsaFlowContext,
} from './fsa-flow.actions';
import { FsaStep } from './fsa-step';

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
    return this.enterFirstStep(context, FsaStep.FSA_DETAILS);
  }
}
