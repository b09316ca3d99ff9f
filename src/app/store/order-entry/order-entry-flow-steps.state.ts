/*
 * Describes the wizard steps of an order and registers them as the state under the
 * ORDER_ENTRY_STEPS token, which OrderEntryFlowState is built on as well. The steps from the group
 * to the summary name an action that fetches or hands on their data, and those up to the accounts
 * also a test for passing them over. These tests read selectors of other order states, so those
 * states have to be in the same store.
 */
import { Injectable } from '@angular/core';
import { State, type Store } from '@ngxs/store';
import { ButtonState } from '@app/base/enums/button';
import { flowStep, type FlowStepsStateModel } from '@app/interaction/flow/flow.types';
import { wizardStepsDefaults, wizardStepsState } from '@app/interaction/flow/wizard-states';
import { GroupListState } from './group-list.state';
import { OrderAccountSelectionState } from './order-account-selection.state';
import { ORDER_ENTRY_STEPS, orderEntryFlowActions } from './order-entry-flow.state';
import { OrderEntryStep } from './order-entry-step';
import {
  OrderEntryRequestOrderEntryDetails,
  OrderEntryRequestOrderEntryDistribution,
  OrderEntryRequestOrderEntryGroups,
  OrderEntryRequestOrderEntryReview,
  OrderEntrySetDetailForOrderResponse,
  OrderEntrySubmitOrderEntry,
} from './order-entry.actions';
import { OrderQuantitySelectors } from './order-quantity.selectors';
import { OrderTypeDetailsState } from './order-type-details.state';

const next = { main: { label: 'orderEntry.button.Next' } };
/**
 * Wraps a selector so that the store is read when the test is called, not while this table is
 * built. The result is only cast to boolean, so the selector has to return one itself.
 */
const when = (selector: Parameters<Store['selectSnapshot']>[0]) => (store: Store) =>
  store.selectSnapshot(selector) as boolean;

/**
 * The product step has no skip test because OrderEntryFlowState.initFlow decides whether to start
 * behind it. The button of the accounts step is set to disabled here, and the one of the summary
 * submits the order. From the confirmation there is neither a way back nor a way to quit, as the
 * order has been sent by then.
 */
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
