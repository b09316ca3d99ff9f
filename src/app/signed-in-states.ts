import type { Type } from '@angular/core';
import { BrandingState } from '@app/store/branding/branding.state';
import { CommunicationsState } from '@app/store/communications/communications.state';
import { ContactsState } from '@app/store/contacts/contacts.state';
import { OngoingDowntimeState } from '@app/store/downtime/ongoing-downtime.state';
import { OrderCancellationFlowStepsState } from '@app/store/order-cancellation/order-cancellation-flow-steps.state';
import { orderCancellationStates } from '@app/store/order-cancellation/order-cancellation.state';
import { PlanSummaryState } from '@app/store/plan-summary/plan-summary.state';
import { PortfolioState } from '@app/store/portfolio/portfolio.state';
import { PreferencesState } from '@app/store/preferences/preferences.state';
import { PrerequisitesState } from '@app/store/prerequisites/prerequisites.state';
import { SharePriceChartState } from '@app/store/share-price/share-price-chart.state';
import { SharePriceState } from '@app/store/share-price/share-price.state';
import { ActiveTasksState } from '@app/store/tasks/active-tasks.state';
import { TransactionDetailsState } from '@app/store/transaction-details/transaction-details.state';
import { TransactionRecordState } from '@app/store/transaction-record/transaction-record.state';
import { TransactionsState } from '@app/store/transactions/transactions.state';
import { TutorialsState } from '@app/store/tutorials/tutorials.state';

/** The states that only a participant who is logged in needs, the step tables of the wizards among them. */
export const signedInStates: Type<unknown>[] = [
  PreferencesState,
  PrerequisitesState,
  OngoingDowntimeState,
  PortfolioState,
  PlanSummaryState,
  SharePriceState,
  CommunicationsState,
  SharePriceChartState,
  ActiveTasksState,
  ContactsState,
  TutorialsState,
  BrandingState,
  TransactionsState,
  TransactionDetailsState,
  TransactionRecordState,
  ...orderCancellationStates,
  OrderCancellationFlowStepsState,
];
