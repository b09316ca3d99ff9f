import { Injectable } from '@angular/core';
import { Selector, State, StateToken, type StateContext } from '@ngxs/store';
import type { Observable } from 'rxjs';
import { FlowContextAction, FlowCurrentStepAction, FlowNextAction } from '@app/interaction/flow/flow.actions';
import { quitAlert, type FlowStateModel, type FlowStepsStateModel } from '@app/interaction/flow/flow.types';
import { wizardDefaults, wizardState, type WizardActions } from '@app/interaction/flow/wizard-states';
import { PageTransition } from '@app/interaction/navigation/page-transition';
import type { LegacyCashAccountStep } from './legacy-cash-account-wizard';

export class FlowSetLegacyCashAccountFlowContext extends FlowContextAction {
  static readonly type = '[Flow] Set Legacy Cash Account Flow Context';
}

export class FlowSetLegacyCashAccountCurrentStep extends FlowCurrentStepAction {
  static readonly type = '[Flow] Set Legacy Cash Account Current Step';
}

export class FlowLegacyCashAccountNext extends FlowNextAction {
  static readonly type = '[Flow] Legacy Cash Account Next';
}

export class FlowLegacyCashAccountBack {
  static readonly type = '[Flow] Legacy Cash Account Back';
}

export class FlowSetLegacyCashAccountExitPath {
  static readonly type = '[Flow] Set Legacy Cash Account Exit Path';
  constructor(public readonly payload?: { exitPath?: string[] }) {}
}

export const LEGACY_CASH_ACCOUNT_FLOW = 'legacyCashAccountFlow';

/** The step table is there only once a participant has logged in; this state is there before. */
export const LEGACY_CASH_ACCOUNT_STEPS = new StateToken<FlowStepsStateModel>('legacyCashAccountFlowSteps');

export const legacyCashAccountFlowActions: WizardActions = {
  setFlowContext: FlowSetLegacyCashAccountFlowContext,
  setCurrentStep: FlowSetLegacyCashAccountCurrentStep,
  next: FlowLegacyCashAccountNext,
  back: FlowLegacyCashAccountBack,
  setExitPath: FlowSetLegacyCashAccountExitPath,
};

/** The entry of a cash account as a wizard, where the platform does not describe its forms. */
@State<FlowStateModel>({
  name: LEGACY_CASH_ACCOUNT_FLOW,
  defaults: wizardDefaults(legacyCashAccountFlowActions, {
    name: '/legacy-cash-account',
    showProgressBar: true,
    exitPath: [''],
    exitAnimation: PageTransition.SLIDE_UP_DOWN,
    quitAlert: quitAlert(
      {
        id: 'quit-legacy-cash-account-alert',
        headerNlsKey: 'bankAccounts.title.QuitTask',
        message: 'bankAccounts.text.QuitTask',
      },
      'bankAccounts.button.Quit',
      'bankAccounts.button.Continue',
    ),
  }),
})
@Injectable()
export class LegacyCashAccountFlowState extends wizardState(legacyCashAccountFlowActions, LEGACY_CASH_ACCOUNT_STEPS) {
  @Selector()
  static getFlowState({ flowCustomState }: FlowStateModel): FlowStateModel['flowCustomState'] {
    return flowCustomState;
  }

  protected initFlow(context: StateContext<FlowStateModel>): Observable<unknown> {
    // A type and no value: what the wizard needs beside this state is not for every start.
    return this.enterFirstStep(context, 'start' satisfies typeof LegacyCashAccountStep.START);
  }
}
