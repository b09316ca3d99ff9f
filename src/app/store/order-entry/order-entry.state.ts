import { Injectable } from '@angular/core';
import { State, type Store } from '@ngxs/store';
import { ButtonState } from '@app/base/enums/button';
import { flowStep, type FlowStepsStateModel } from '@app/interaction/flow/flow.types';
import { wizardStepsDefaults, wizardStepsState } from '@app/interaction/flow/wizard-states';
import { GroupListState } from './group-list.state';
import { OrderAccountSelectionState } from './order-account-selection.state';
import { OrderAgreementState } from './order-agreement.state';
import { ORDER_ENTRY_STEPS, orderEntryFlowActions } from './order-entry-flow.state';
import { OrderEntryStep } from './order-entry-wizard';
import {
  OrderEntryRequestOrderEntryDetails,
  OrderEntryRequestOrderEntryDistribution,
  OrderEntryRequestOrderEntryGroups,
  OrderEntryRequestOrderEntryReview,
  OrderEntrySetDetailForOrderResponse,
  OrderEntrySubmitOrderEntry,
} from './order-entry.actions';
import { OrderQuantityDetailsState } from './order-quantity-details.state';
import { OrderQuantitySelectors } from './order-quantity.selectors';
import { OrderReviewState } from './order-review.state';
import { OrderSubmissionState } from './order-submission.state';
import { OrderTypeDetailsState } from './order-type-details.state';
import { ProductListState } from './product-list.state';
import { TransactionListState } from './transaction-list.state';

const next = { main: { label: 'orderEntry.button.Next' } };

const when = (selector: Parameters<Store['selectSnapshot']>[0]) => (store: Store) =>
  store.selectSnapshot(selector) as boolean;

const steps = [
  flowStep(OrderEntryStep.PRODUCT, { canGoBack: false, actions: next }),
  flowStep(OrderEntryStep.TRANSACTION, { actions: next }),
  flowStep(OrderEntryStep.GROUP, {
    resolverAction: OrderEntryRequestOrderEntryGroups,
    shouldSkip: when(GroupListState.canSkipGroupSelection),
    actions: next,
  }),
  flowStep(OrderEntryStep.ORDER_TYPE, {
    resolverAction: OrderEntryRequestOrderEntryDetails,
    shouldSkip: when(OrderTypeDetailsState.canSkipOrderTypeStep),
    actions: next,
  }),
  flowStep(OrderEntryStep.ORDER_QUANTITY, {
    resolverAction: OrderEntrySetDetailForOrderResponse,
    shouldSkip: when(OrderQuantitySelectors.canSkipQuantityStep),
    actions: next,
  }),
  flowStep(OrderEntryStep.ACCOUNTS, {
    resolverAction: OrderEntryRequestOrderEntryDistribution,
    shouldSkip: when(OrderAccountSelectionState.canSkipAccountSelectionStep),
    actions: { main: { label: 'orderEntry.button.ProceedSummary', state: ButtonState.DISABLED } },
  }),
  flowStep(OrderEntryStep.SUMMARY, {
    resolverAction: OrderEntryRequestOrderEntryReview,
    actions: {
      main: {
        label: 'orderEntry.button.SummaryButtonAction',
        stateAction: OrderEntrySubmitOrderEntry,
        loadableUntil: OrderEntrySubmitOrderEntry,
      },
    },
  }),
  flowStep(OrderEntryStep.CONFIRMATION, { canGoBack: false, canQuit: false, showProgressBar: false }),
];

/** The steps of an order; one whose question the server has already settled is passed over. */
@State<FlowStepsStateModel>({ name: ORDER_ENTRY_STEPS, defaults: wizardStepsDefaults(orderEntryFlowActions, steps) })
@Injectable()
export class OrderEntryFlowStepsState extends wizardStepsState(orderEntryFlowActions) {}

const children = [
  ProductListState,
  TransactionListState,
  GroupListState,
  OrderTypeDetailsState,
  OrderQuantityDetailsState,
  OrderAccountSelectionState,
  OrderAgreementState,
  OrderReviewState,
  OrderSubmissionState,
];

/** An order on its way from the first choice to the confirmation, one child for each concern. */
@State({ name: 'orderEntry', children })
@Injectable()
export class OrderEntryState {}

/** The parent before its children. */
export const orderEntryStates = [OrderEntryState, ...children, OrderEntryFlowStepsState];
