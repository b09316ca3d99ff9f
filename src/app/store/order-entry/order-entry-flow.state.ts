/*
 * Runs the order as a wizard: it holds the settings of the flow, names the actions that drive it
 * and picks the step to start on. The actions are bundled in one object that goes into both the
 * defaults and the base class, so the two work with the same set. The steps themselves lie in
 * another state, reached through the ORDER_ENTRY_STEPS token instead of an import of its class. On
 * entry the product list decides between the product and the transaction step.
 */
import { Injectable } from '@angular/core';
import { createSelector, Selector, State, StateToken, type StateContext } from '@ngxs/store';
import type { Observable } from 'rxjs';
import { FlowContextAction, FlowCurrentStepAction, FlowNextAction } from '@app/interaction/flow/flow.actions';
import { quitAlert, type FlowStateModel, type FlowStepsStateModel } from '@app/interaction/flow/flow.types';
import { wizardDefaults, wizardState, type WizardActions } from '@app/interaction/flow/wizard-states';
import { PageTransition } from '@app/interaction/navigation/page-transition';
import { OrderEntryStep } from './order-entry-wizard';
import type { OrderEntryProductsResponse } from './order-entry.types';
import { canSkipProductChoice } from './product-choice';

export class FlowSetOrderEntryFlowContext extends FlowContextAction {
  static readonly type = '[Flow] Set Order Entry Flow Context';
}

export class FlowSetOrderEntryCurrentStep extends FlowCurrentStepAction {
  static readonly type = '[Flow] Set Order Entry Current Step';
}

export class FlowOrderEntryNext extends FlowNextAction {
  static readonly type = '[Flow] Order Entry Next';
}

export class FlowOrderEntryBack {
  static readonly type = '[Flow] Order Entry Back';
}

export class FlowSetOrderEntryExitPath {
  static readonly type = '[Flow] Set Order Entry Exit Path';
  constructor(public readonly payload?: { exitPath?: string[] }) {}
}

export const ORDER_ENTRY_FLOW = 'orderEntryFlow';

/**
 * The state with the steps is built from this same object, so a class replaced here is replaced in
 * both states.
 */
export const orderEntryFlowActions: WizardActions = {
  setFlowContext: FlowSetOrderEntryFlowContext,
  setCurrentStep: FlowSetOrderEntryCurrentStep,
  next: FlowOrderEntryNext,
  back: FlowOrderEntryBack,
  setExitPath: FlowSetOrderEntryExitPath,
};

/** The step table and the data are there only once a participant has logged in; this state is there before. */
export const ORDER_ENTRY_STEPS = new StateToken<FlowStepsStateModel>('orderEntryFlowSteps');
/**
 * Typed with undefined because the product list may not be registered yet when it is read.
 */
const PRODUCT_LIST = new StateToken<{ products: OrderEntryProductsResponse | null } | undefined>('productList');
/**
 * Without a product list the optional chaining passes undefined on instead of throwing.
 */
const isProductSettled = createSelector([PRODUCT_LIST], (state) => canSkipProductChoice(state?.products));

/** The order as a wizard: from the product to the confirmation. */
@State<FlowStateModel>({
  name: ORDER_ENTRY_FLOW,
  defaults: wizardDefaults(orderEntryFlowActions, {
    name: '/order-entry',
    showProgressBar: true,
    exitPath: ['main'],
    exitAnimation: PageTransition.SLIDE_UP_DOWN,
    quitAlert: quitAlert(
      {
        id: 'quit-order-entry-alert',
        headerNlsKey: 'orderEntry.title.QuitTask',
        subheader: 'orderEntry.text.QuitTask',
      },
      'orderEntry.label.QuitTransaction',
      'orderEntry.label.Continue',
    ),
  }),
})
@Injectable()
export class OrderEntryFlowState extends wizardState(orderEntryFlowActions, ORDER_ENTRY_STEPS) {
  @Selector()
  static getFlowState({ flowCustomState }: FlowStateModel): FlowStateModel['flowCustomState'] {
    return flowCustomState;
  }

  /**
   * A settled product starts the order at TRANSACTION, an open one at PRODUCT. The store is read
   * once for each call, so a product list that arrives later does not change the step chosen here.
   */
  protected initFlow(context: StateContext<FlowStateModel>): Observable<unknown> {
    const isSettled = this.store.selectSnapshot(isProductSettled);
    return this.enterFirstStep(context, isSettled ? OrderEntryStep.TRANSACTION : OrderEntryStep.PRODUCT);
  }
}
