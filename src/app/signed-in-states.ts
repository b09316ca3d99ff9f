import type { Type } from '@angular/core';
import { OnboardingAgreementsState } from '@app/store/agreements/onboarding-agreements.state';
import { PasswordLetterState } from '@app/store/auth/password-letter/password-letter.state';
import { BrandingState } from '@app/store/branding/branding.state';
import { ChangePasswordState } from '@app/store/change-password/change-password.state';
import { CommunicationsState } from '@app/store/communications/communications.state';
import { ContactDataState } from '@app/store/contact-data/contact-data.state';
import { ContactEntryFlowStepsState } from '@app/store/contact-data/contact-entry-flow-steps.state';
import { ContactsState } from '@app/store/contacts/contacts.state';
import { OngoingDowntimeState } from '@app/store/downtime/ongoing-downtime.state';
import { DynamicTasksState } from '@app/store/dynamic-task/dynamic-tasks.state';
import { FinalFlowStepsState } from '@app/store/final/final-flow-steps.state';
import { FlexFormsFlowStepsState } from '@app/store/flex-forms/flex-forms-flow-steps.state';
import { FlexFormsState } from '@app/store/flex-forms/flex-forms.state';
import { ContributionHistoryState } from '@app/store/contribution-history/contribution-history.state';
import { LibraryDocumentsState } from '@app/store/documents/library-documents.state';
import { PlanDocumentsState } from '@app/store/documents/plan-documents.state';
import { PlanDetailsState } from '@app/store/plan-details/plan-details.state';
import { PlanEventsState } from '@app/store/plan-events/plan-events.state';
import { PlanGroupsState } from '@app/store/plan-groups/plan-groups.state';
import { PlanHoldingsStatementState } from '@app/store/plan-holdings-statement/plan-holdings-statement.state';
import { orderCancellationStates } from '@app/store/order-cancellation/order-cancellation.state';
import { orderEntryStates } from '@app/store/order-entry/order-entry.state';
import { BankAccountsState } from '@app/store/bank-accounts/bank-accounts.state';
import { brokerageAccountStates } from '@app/store/brokerage-account/brokerage-account.state';
import { cashAccountStates } from '@app/store/cash-account/cash-account.state';
import { FsaEntryDetailsState } from '@app/store/fsa/fsa-entry-details.state';
import { fsaStates } from '@app/store/fsa/fsa.state';
import { legacyCashAccountStates } from '@app/store/legacy-cash-account/legacy-cash-account.state';
import { npiEntryStates } from '@app/store/npi-entry/npi-entry.state';
import { OnboardingFlowStepsState } from '@app/store/onboarding/onboarding-flow-steps.state';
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
import { tavElectionStates } from '@app/store/tav-election/tav-election.state';
import { TutorialsState } from '@app/store/tutorials/tutorials.state';
import { TwoFaState } from '@app/store/two-fa/two-fa.state';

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
  ContactDataState,
  ContactEntryFlowStepsState,
  ...npiEntryStates,
  TutorialsState,
  BrandingState,
  DynamicTasksState,
  FlexFormsState,
  FlexFormsFlowStepsState,
  ChangePasswordState,
  PasswordLetterState,
  TwoFaState,
  PlanDetailsState,
  PlanGroupsState,
  PlanEventsState,
  ContributionHistoryState,
  PlanHoldingsStatementState,
  LibraryDocumentsState,
  PlanDocumentsState,
  TransactionsState,
  TransactionDetailsState,
  TransactionRecordState,
  ...orderCancellationStates,
  ...orderEntryStates,
  BankAccountsState,
  ...brokerageAccountStates,
  ...cashAccountStates,
  ...legacyCashAccountStates,
  FsaEntryDetailsState,
  ...fsaStates,
  OnboardingAgreementsState,
  OnboardingFlowStepsState,
  FinalFlowStepsState,
  ...tavElectionStates,
];
