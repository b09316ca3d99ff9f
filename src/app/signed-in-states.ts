import type { Type } from '@angular/core';
import { BrandingState } from '@app/store/branding/branding.state';
import { ChangePasswordState } from '@app/store/change-password/change-password.state';
import { CommunicationsState } from '@app/store/communications/communications.state';
import { ContactsState } from '@app/store/contacts/contacts.state';
import { OngoingDowntimeState } from '@app/store/downtime/ongoing-downtime.state';
import { DynamicTasksState } from '@app/store/dynamic-task/dynamic-tasks.state';
import { FlexFormsFlowStepsState } from '@app/store/flex-forms/flex-forms-flow-steps.state';
import { FlexFormsState } from '@app/store/flex-forms/flex-forms.state';
import { PlanSummaryState } from '@app/store/plan-summary/plan-summary.state';
import { PortfolioState } from '@app/store/portfolio/portfolio.state';
import { PreferencesState } from '@app/store/preferences/preferences.state';
import { PrerequisitesState } from '@app/store/prerequisites/prerequisites.state';
import { SharePriceChartState } from '@app/store/share-price/share-price-chart.state';
import { SharePriceState } from '@app/store/share-price/share-price.state';
import { ActiveTasksState } from '@app/store/tasks/active-tasks.state';
import { TavElectionFlowStepsState } from '@app/store/tav-election/tav-election-flow-steps.state';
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
  TutorialsState,
  BrandingState,
  DynamicTasksState,
  FlexFormsState,
  FlexFormsFlowStepsState,
  ChangePasswordState,
  TwoFaState,
  ...tavElectionStates,
  TavElectionFlowStepsState,
];
