import { Injectable } from '@angular/core';
import { Selector, State, StateToken, type StateContext } from '@ngxs/store';
import type { Observable } from 'rxjs';
import { quitAlert, type FlowStateModel, type FlowStepsStateModel } from '@app/interaction/flow/flow.types';
import { wizardDefaults, wizardState, type WizardActions } from '@app/interaction/flow/wizard-states';
import { PageTransition } from '@app/interaction/navigation/page-transition';
import {
  FlowCashAccountBack,
  FlowCashAccountNext,
  FlowSetCashAccountCurrentStep,
  FlowSetCashAccountExitPath,
  FlowSetCashAccountFlowContext,
} from './cash-account-flow.actions';
import { CashAccountStep } from './cash-account-step';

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
    return this.enterFirstStep(context, CashAccountStep.START);
  }
}
