import type { Type } from '@angular/core';
import { BankAccountsState } from '@app/store/bank-accounts/bank-accounts.state';
import { BrandingState } from '@app/store/branding/branding.state';
import { BrokerageAccountFlowStepsState } from '@app/store/brokerage-account/brokerage-account-flow-steps.state';
import { brokerageAccountStates } from '@app/store/brokerage-account/brokerage-account.state';
import { CashAccountFlowStepsState } from '@app/store/cash-account/cash-account-flow-steps.state';
import { cashAccountStates } from '@app/store/cash-account/cash-account.state';
import { CommunicationsState } from '@app/store/communications/communications.state';
import { ContactsState } from '@app/store/contacts/contacts.state';
import { OngoingDowntimeState } from '@app/store/downtime/ongoing-downtime.state';
import { FsaEntryDetailsState } from '@app/store/fsa/fsa-entry-details.state';
import { FsaFlowStepsState } from '@app/store/fsa/fsa-flow-steps.state';
import { fsaStates } from '@app/store/fsa/fsa.state';
import { LegacyCashAccountFlowStepsState } from '@app/store/legacy-cash-account/legacy-cash-account-flow-steps.state';
import { legacyCashAccountStates } from '@app/store/legacy-cash-account/legacy-cash-account.state';
import { PlanSummaryState } from '@app/store/plan-summary/plan-summary.state';
import { PortfolioState } from '@app/store/portfolio/portfolio.state';
import { PreferencesState } from '@app/store/preferences/preferences.state';
import { PrerequisitesState } from '@app/store/prerequisites/prerequisites.state';
import { SharePriceChartState } from '@app/store/share-price/share-price-chart.state';
import { SharePriceState } from '@app/store/share-price/share-price.state';
import { ActiveTasksState } from '@app/store/tasks/active-tasks.state';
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
  BankAccountsState,
  ...brokerageAccountStates,
  BrokerageAccountFlowStepsState,
  ...cashAccountStates,
  CashAccountFlowStepsState,
  ...legacyCashAccountStates,
  LegacyCashAccountFlowStepsState,
  FsaEntryDetailsState,
  ...fsaStates,
  FsaFlowStepsState,
];
