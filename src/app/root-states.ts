import { Injectable, type Type } from '@angular/core';
import { State } from '@ngxs/store';
import { BootState } from '@app/server/boot/boot.state';
import { ExceptionState } from '@app/server/errors/exception.state';
import { GlobalizationState } from '@app/server/language/globalization.state';
import { TranslateState } from '@app/server/language/translate.state';
import { BackendLoggingState } from '@app/server/logging/backend-logging.state';
import { FileProxyState } from '@app/server/logging/file-proxy.state';
import { LoggerExceptionState } from '@app/server/logging/logger-exception.state';
import { ReportState } from '@app/server/report/report.state';
import { ApplicationState } from '@app/server/session/application.state';
import { CapabilitiesState } from '@app/server/session/capabilities.state';
import { ConfigState } from '@app/server/session/config.state';
import { UserState } from '@app/server/session/user.state';
import { KeyboardState } from '@app/device/keyboard/keyboard.state';
import { SplashScreenState } from '@app/device/splash-screen/splash-screen.state';
import { SecureStorageState } from '@app/device/secure-storage/secure-storage.state';
import { AcknowledgeAlertState } from '@app/interaction/acknowledge-alert/acknowledge-alert.state';
import { AlertState } from '@app/interaction/alert/alert.state';
import { DocumentViewerState } from '@app/interaction/document-viewer/document-viewer.state';
import { FiltersState } from '@app/interaction/filters/filters.state';
import { flowStates } from '@app/interaction/flow/flow.state';
import { LoadingState } from '@app/interaction/loading/loading.state';
import { ListState } from '@app/interaction/lookup-list/list.state';
import { SearchState } from '@app/interaction/lookup-list/search.state';
import { ModalState } from '@app/interaction/modal/modal.state';
import { ReorderListState } from '@app/interaction/reorder-list/reorder-list.state';
import { SymbolicLinksState } from '@app/interaction/symbolic-links/symbolic-links.state';
import { authStateChildren } from '@app/store/auth/auth-state-children';
import { AuthState } from '@app/store/auth/auth.state';
import { BiometricsState } from '@app/store/auth/biometrics/biometrics.state';
import { AuthFlowStepsState } from '@app/store/auth/flow/auth-flow-steps.state';
import { AuthFlowState } from '@app/store/auth/flow/auth-flow.state';
import { BrokerageAccountFlowState } from '@app/store/brokerage-account/brokerage-account-flow.state';
import { CashAccountFlowState } from '@app/store/cash-account/cash-account-flow.state';
import { ContactEntryFlowState } from '@app/store/contact-data/contact-entry-flow.state';
import { DynamicTaskState } from '@app/store/dynamic-task/dynamic-task.state';
import { FinalFlowState } from '@app/store/final/final-flow.state';
import { FlexFormsFlowState } from '@app/store/flex-forms/flex-forms-flow.state';
import { FsaFlowState } from '@app/store/fsa/fsa-flow.state';
import { LegacyCashAccountFlowState } from '@app/store/legacy-cash-account/legacy-cash-account-flow.state';
import { MainTabsState } from '@app/store/main-tabs/main-tabs.state';
import { MoreState } from '@app/store/more/more.state';
import { NotificationsState } from '@app/store/notifications/notifications.state';
import { OrderCancellationFlowState } from '@app/store/order-cancellation/order-cancellation-flow.state';
import { OrderEntryFlowState } from '@app/store/order-entry/order-entry-flow.state';
import { NpiEntryFlowState } from '@app/store/npi-entry/npi-entry-flow.state';
import { OnboardingFlowState } from '@app/store/onboarding/onboarding-flow.state';
import { PushNotificationsState } from '@app/store/push-notifications/push-notifications.state';
import { TavElectionFlowState } from '@app/store/tav-election/tav-election-flow.state';

const uiStateChildren = [
  AlertState,
  SearchState,
  LoadingState,
  ListState,
  MainTabsState,
  SymbolicLinksState,
  MoreState,
  ReportState,
  FiltersState,
  ReorderListState,
  ModalState,
  AcknowledgeAlertState,
];

/** What the app shows beside its pages. */
@State({ name: 'uiState', children: uiStateChildren })
@Injectable()
class UiState {}

/** The states of the wizards, in the order in which `flow` holds them; their step tables stand in the list below. */
const wizards = [
  AuthFlowState,
  DynamicTaskState,
  FlexFormsFlowState,
  OrderCancellationFlowState,
  OrderEntryFlowState,
  BrokerageAccountFlowState,
  CashAccountFlowState,
  LegacyCashAccountFlowState,
  FsaFlowState,
  ContactEntryFlowState,
  NpiEntryFlowState,
  OnboardingFlowState,
  FinalFlowState,
  TavElectionFlowState,
];

export interface Wizards {
  flows: Type<unknown>[];
  /** Their step tables. */
  steps: Type<unknown>[];
}

/**
 * The states that exist before the first page does, a parent before its children. Those that only a session needs come
 * later: they stand in `signed-in-states.ts`, or beside the route of the one page that needs them.
 * The wizards given join those of the app.
 */
export function rootStates({ flows, steps }: Wizards = { flows: [], steps: [] }): Type<unknown>[] {
  return [
    ExceptionState,
    AuthState,
    ...authStateChildren,
    TranslateState,
    BootState,
    UserState,
    ConfigState,
    GlobalizationState,
    ApplicationState,
    CapabilitiesState,
    NotificationsState,
    UiState,
    ...uiStateChildren,
    ...flowStates([...wizards, ...flows]),
    ...steps,
    AuthFlowStepsState,
    BiometricsState,
    DocumentViewerState,
    BackendLoggingState,
    FileProxyState,
    LoggerExceptionState,
    KeyboardState,
    PushNotificationsState,
    SecureStorageState,
    SplashScreenState,
  ];
}
