import { Injectable } from '@angular/core';
import { Selector, State, StateToken, type StateContext } from '@ngxs/store';
import type { Observable } from 'rxjs';
import { FlowContextAction, FlowCurrentStepAction, FlowNextAction } from '@app/interaction/flow/flow.actions';
import { quitAlert, type FlowStateModel, type FlowStepsStateModel } from '@app/interaction/flow/flow.types';
import { wizardDefaults, wizardState, type WizardActions } from '@app/interaction/flow/wizard-states';
import { PageTransition } from '@app/interaction/navigation/page-transition';
import type { OrderCancellationStep } from './order-cancellation-wizard';

export class FlowSetOrderCancellationFlowContext extends FlowContextAction {
  static readonly type = '[Flow] Set Order Cancellation Flow Context';
}

export class FlowSetOrderCancellationCurrentStep extends FlowCurrentStepAction {
  static readonly type = '[Flow] Set Order Cancellation Current Step';
}

export class FlowOrderCancellationNext extends FlowNextAction {
  static readonly type = '[Flow] Order Cancellation Next';
}

export class FlowOrderCancellationBack {
  static readonly type = '[Flow] Order Cancellation Back';
}

export class FlowSetOrderCancellationExitPath {
  static readonly type = '[Flow] Set Order Cancellation Exit Path';
  constructor(public readonly exitPath: string) {}
}

export const ORDER_CANCELLATION_FLOW = 'orderCancellationFlow';

export const orderCancellationFlowActions: WizardActions = {
  setFlowContext: FlowSetOrderCancellationFlowContext,
  setCurrentStep: FlowSetOrderCancellationCurrentStep,
  next: FlowOrderCancellationNext,
  back: FlowOrderCancellationBack,
  setExitPath: FlowSetOrderCancellationExitPath,
};

/** The step table is there only once a participant has logged in; this state is there before. */
export const ORDER_CANCELLATION_STEPS = new StateToken<FlowStepsStateModel>('orderCancellationFlowSteps');

/** The cancellation of an order as a wizard: an agreement, and what came of it. */
@State<FlowStateModel>({
  name: ORDER_CANCELLATION_FLOW,
  defaults: wizardDefaults(orderCancellationFlowActions, {
    name: '/order-cancellation',
    exitPath: [''],
    exitAnimation: PageTransition.SLIDE_UP_DOWN,
    quitAlert: quitAlert(
      {
        id: 'quit-order-cancellation-alert',
        headerNlsKey: 'transactions.title.QuitTask',
        message: 'transactions.text.QuitTask',
      },
      'transactions.button.QuitCancelTransaction',
      'transactions.button.Continue',
    ),
  }),
})
@Injectable()
export class OrderCancellationFlowState extends wizardState(orderCancellationFlowActions, ORDER_CANCELLATION_STEPS) {
  @Selector()
  static getFlowState({ flowCustomState }: FlowStateModel): FlowStateModel['flowCustomState'] {
    return flowCustomState;
  }

  protected initFlow(context: StateContext<FlowStateModel>): Observable<unknown> {
    // A type and no value: what the wizard needs beside this state is not for every start.
    return this.enterFirstStep(context, 'agreement' satisfies typeof OrderCancellationStep.AGREEMENT);
  }
}
