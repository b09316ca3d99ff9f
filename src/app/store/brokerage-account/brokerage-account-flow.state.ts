import { Injectable } from '@angular/core';
import { Selector, State, StateToken, type StateContext } from '@ngxs/store';
import type { Observable } from 'rxjs';
import { FlowContextAction, FlowCurrentStepAction, FlowNextAction } from '@app/interaction/flow/flow.actions';
import { quitAlert, type FlowStateModel, type FlowStepsStateModel } from '@app/interaction/flow/flow.types';
import { wizardDefaults, wizardState, type WizardActions } from '@app/interaction/flow/wizard-states';
import { PageTransition } from '@app/interaction/navigation/page-transition';
import type { BrokerageAccountStep } from './brokerage-account-wizard';

export class FlowSetBrokerageAccountFlowContext extends FlowContextAction {
  static readonly type = '[Flow] Set Brokerage Account Flow Context';
}

export class FlowSetBrokerageAccountCurrentStep extends FlowCurrentStepAction {
  static readonly type = '[Flow] Set Brokerage Account Current Step';
}

export class FlowBrokerageAccountNext extends FlowNextAction {
  static readonly type = '[Flow] Brokerage Account Next';
}

export class FlowBrokerageAccountBack {
  static readonly type = '[Flow] Brokerage Account Back';
}

export class FlowSetBrokerageAccountExitPath {
  static readonly type = '[Flow] Set Brokerage Account Exit Path';
  constructor(public readonly payload?: { exitPath?: string[] }) {}
}

export const BROKERAGE_ACCOUNT_FLOW = 'brokerageAccountFlow';

/** The step table is there only once a participant has logged in; this state is there before. */
export const BROKERAGE_ACCOUNT_STEPS = new StateToken<FlowStepsStateModel>('brokerageAccountFlowSteps');

export const brokerageAccountFlowActions: WizardActions = {
  setFlowContext: FlowSetBrokerageAccountFlowContext,
  setCurrentStep: FlowSetBrokerageAccountCurrentStep,
  next: FlowBrokerageAccountNext,
  back: FlowBrokerageAccountBack,
  setExitPath: FlowSetBrokerageAccountExitPath,
};

/** The entry of a brokerage account as a wizard. */
@State<FlowStateModel>({
  name: BROKERAGE_ACCOUNT_FLOW,
  defaults: wizardDefaults(brokerageAccountFlowActions, {
    name: '/brokerage-account',
    showProgressBar: true,
    exitPath: [''],
    exitAnimation: PageTransition.SLIDE_UP_DOWN,
    quitAlert: quitAlert(
      {
        id: 'quit-brokerage-account-alert',
        headerNlsKey: 'bankAccounts.title.DepotQuitTask',
        message: 'bankAccounts.text.QuitTask',
      },
      'bankAccounts.button.Quit',
      'bankAccounts.button.Continue',
    ),
  }),
})
@Injectable()
export class BrokerageAccountFlowState extends wizardState(brokerageAccountFlowActions, BROKERAGE_ACCOUNT_STEPS) {
  @Selector()
  static getFlowState({ flowCustomState }: FlowStateModel): FlowStateModel['flowCustomState'] {
    return flowCustomState;
  }

  protected initFlow(context: StateContext<FlowStateModel>): Observable<unknown> {
    // A type and no value: what the wizard needs beside this state is not for every start.
    return this.enterFirstStep(context, 'start' satisfies typeof BrokerageAccountStep.START);
  }
}
