import { Injectable } from '@angular/core';
import { Selector, State, StateToken, type StateContext } from '@ngxs/store';
import type { Observable } from 'rxjs';
import { FlowContextAction, FlowCurrentStepAction, FlowNextAction } from '@app/interaction/flow/flow.actions';
import { quitAlert, type FlowStateModel, type FlowStepsStateModel } from '@app/interaction/flow/flow.types';
import { wizardDefaults, wizardState, type WizardActions } from '@app/interaction/flow/wizard-states';
import { PageTransition } from '@app/interaction/navigation/page-transition';
import type { CashAccountStep } from './cash-account-wizard';

export class FlowSetCashAccountFlowContext extends FlowContextAction {
  static readonly type = '[Flow] Set Cash Account Flow Context';
}

export class FlowSetCashAccountCurrentStep extends FlowCurrentStepAction {
  static readonly type = '[Flow] Set Cash Account Current Step';
}

export class FlowCashAccountNext extends FlowNextAction {
  static readonly type = '[Flow] Cash Account Next';
}

export class FlowCashAccountBack {
  static readonly type = '[Flow] Cash Account Back';
}

export class FlowSetCashAccountExitPath {
  static readonly type = '[Flow] Set Cash Account Exit Path';
  constructor(public readonly payload?: { exitPath?: string[] }) {}
}

export const CASH_ACCOUNT_FLOW = 'cashAccountFlow';

/** The step table is there only once a participant has logged in; this state is there before. */
export const CASH_ACCOUNT_STEPS = new StateToken<FlowStepsStateModel>('cashAccountFlowSteps');

export const cashAccountFlowActions: WizardActions = {
  setFlowContext: FlowSetCashAccountFlowContext,
  setCurrentStep: FlowSetCashAccountCurrentStep,
  next: FlowCashAccountNext,
  back: FlowCashAccountBack,
  setExitPath: FlowSetCashAccountExitPath,
};

/** The entry of a cash account as a wizard. */
@State<FlowStateModel>({
  name: CASH_ACCOUNT_FLOW,
  defaults: wizardDefaults(cashAccountFlowActions, {
    name: '/cash-account',
    showProgressBar: true,
    exitPath: [''],
    exitAnimation: PageTransition.SLIDE_UP_DOWN,
    quitAlert: quitAlert(
      {
        id: 'quit-cash-account-alert',
        headerNlsKey: 'bankAccounts.title.QuitTask',
        message: 'bankAccounts.text.QuitTask',
      },
      'bankAccounts.button.Quit',
      'bankAccounts.button.Continue',
    ),
  }),
})
@Injectable()
export class CashAccountFlowState extends wizardState(cashAccountFlowActions, CASH_ACCOUNT_STEPS) {
  @Selector()
  static getFlowState({ flowCustomState }: FlowStateModel): FlowStateModel['flowCustomState'] {
    return flowCustomState;
  }

  protected initFlow(context: StateContext<FlowStateModel>): Observable<unknown> {
    // A type and no value: what the wizard needs beside this state is not for every start.
    return this.enterFirstStep(context, 'start' satisfies typeof CashAccountStep.START);
  }
}
