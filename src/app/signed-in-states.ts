import type { Type } from '@angular/core';
import { BrandingState } from '@app/store/branding/branding.state';
import { CommunicationsState } from '@app/store/communications/communications.state';
import { ContactsState } from '@app/store/contacts/contacts.state';
import { OrderEntryFlowStepsState } from '@app/store/order-entry/order-entry-flow-steps.state';
import { orderEntryStates } from '@app/store/order-entry/order-entry.state';
import { PlanSummaryState } from '@app/store/plan-summary/plan-summary.state';
import { PortfolioState } from '@app/store/portfolio/portfolio.state';
import { SharePriceChartState } from '@app/store/share-price/share-price-chart.state';
import { SharePriceState } from '@app/store/share-price/share-price.state';
import { ActiveTasksState } from '@app/store/tasks/active-tasks.state';
import { TutorialsState } from '@app/store/tutorials/tutorials.state';

/** The states that only a participant who is logged in needs, the step tables of the wizards among them. */
export const signedInStates: Type<unknown>[] = [
  PortfolioState,
  PlanSummaryState,
  SharePriceState,
  CommunicationsState,
  SharePriceChartState,
  ActiveTasksState,
  ContactsState,
  TutorialsState,
  BrandingState,
  ...orderEntryStates,
  OrderEntryFlowStepsState,
];
