import { Injectable } from '@angular/core';
import { State } from '@ngxs/store';
import { ButtonState } from '@app/base/enums/button';
import { flowStep, type FlowStepsStateModel } from '@app/interaction/flow/flow.types';
import { wizardStepsDefaults, wizardStepsState } from '@app/interaction/flow/wizard-states';
import { OcAgreementState, OrderCancellationRequestOrderCancellationAgreement } from './oc-agreement.state';
import { OcConfirmationState, OrderCancellationSubmitOrderCancellation } from './oc-confirmation.state';
import {
  FlowOrderCancellationNext,
  ORDER_CANCELLATION_STEPS,
  orderCancellationFlowActions,
} from './order-cancellation-flow.state';
import { OrderCancellationStep } from './order-cancellation-wizard';

const steps = [
  flowStep(OrderCancellationStep.AGREEMENT, {
    resolverAction: OrderCancellationRequestOrderCancellationAgreement,
    canGoBack: false,
    actions: {
      main: {
        label: 'transactions.button.CancelTransaction',
        stateAction: FlowOrderCancellationNext,
        loadableUntil: OrderCancellationSubmitOrderCancellation,
        state: ButtonState.DISABLED,
      },
    },
  }),
  flowStep(OrderCancellationStep.CONFIRMATION, {
    resolverAction: OrderCancellationSubmitOrderCancellation,
    canGoBack: false,
    canQuit: false,
  }),
];

@State<FlowStepsStateModel>({
  name: ORDER_CANCELLATION_STEPS,
  defaults: wizardStepsDefaults(orderCancellationFlowActions, steps),
})
@Injectable()
export class OrderCancellationFlowStepsState extends wizardStepsState(orderCancellationFlowActions) {}

const children = [OcAgreementState, OcConfirmationState];

@State({ name: 'orderCancellation', children })
@Injectable()
class OrderCancellationState {}

/** The parent before its children. */
export const orderCancellationStates = [OrderCancellationState, ...children, OrderCancellationFlowStepsState];
