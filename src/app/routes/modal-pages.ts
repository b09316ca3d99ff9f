/*
 * Ties the name of each modal page to a function that imports its component. Nothing is loaded
 * while this table is built; the import starts when a function is called, and a repeated call gets
 * the module that is already there. Each function picks the class out of the module, so its
 * promise yields the component itself. The developer pages are spread in at the end, and in
 * optimised builds that adds nothing.
 */
import type { ModalPageRefs } from '@app/interaction/modal/modal-pages';
import { developmentModalPages } from './development-pages';

/** Each page that slides over another is loaded on first use. */
export const modalPages: ModalPageRefs = {
  // The keys are what callers open pages by, so a key has to stay even when its component is
  // renamed or moved. The spec beside this table holds the full list of names.
  TwoFa: () => import('../features/two-fa/two-fa-modal.component').then((m) => m.TwoFaModalComponent),
  // This page and `ContactUs` further down are two separate components under similar names; this
  // one belongs to the login feature.
  StaticContactUs: () =>
    import('../features/auth/static-contact-us/static-contact-us.component').then((m) => m.StaticContactUsComponent),
  SwitchUser: () => import('../features/auth/switch-user/switch-user.component').then((m) => m.SwitchUserComponent),
  InfoList: () => import('@app/shared/modal/info-list/info-list.component').then((m) => m.InfoListComponent),
  Filters: () => import('@app/shared/modal/filters/filters-modal.component').then((m) => m.FiltersModalComponent),
  Agreement: () => import('../features/agreements/agreement-modal.component').then((m) => m.AgreementModalComponent),
  LookupList: () => import('@app/shared/modal/lookup-list/lookup-list.component').then((m) => m.LookupListComponent),
  TradeGroup: () =>
    import('../features/order-entry/group/trade-group-modal.component').then((m) => m.TradeGroupModalComponent),
  CashPayment: () =>
    import('../features/order-entry/confirmation/cash-payment-modal.component').then(
      (m) => m.CashPaymentModalComponent,
    ),
  CompanyTransaction: () =>
    import('../features/order-entry/quantity/company-transaction-form-modal.component').then(
      (m) => m.CompanyTransactionFormModalComponent,
    ),
  ValueEstimation: () =>
    import('../features/order-entry/estimation/value-estimation-modal.component').then(
      (m) => m.ValueEstimationModalComponent,
    ),
  OrderIndividual: () =>
    import('../features/order-entry/quantity/order-individual.component').then((m) => m.OrderIndividualComponent),
  ReorderList: () =>
    import('@app/shared/modal/reorder-list/reorder-list-modal.component').then((m) => m.ReorderListModalComponent),
  PerformanceRange: () =>
    import('../features/plans/plan-module/performance-range-modal.component').then(
      (m) => m.PerformanceRangeModalComponent,
    ),
  // The key says "PensionPlan" where file and class say only "Pension". Callers need the longer
  // form.
  PensionPlanSwitchStrategy: () =>
    import('../features/plans/plan-module/pension-switch-strategy.component').then(
      (m) => m.PensionSwitchStrategyComponent,
    ),
  // This comes from the feature folder of "tav-election", whose route shows the placeholder page.
  // The modal doesn't depend on that route and loads its real component.
  TaxEstimates: () => import('../features/tav-election/tax-estimates.component').then((m) => m.TaxEstimatesComponent),
  Tutorial: () => import('../features/tutorial/tutorial.component').then((m) => m.TutorialComponent),
  ContactUs: () => import('../features/contact-us/contact-us.component').then((m) => m.ContactUsComponent),
  TwoFaResetAccount: () =>
    import('../features/two-fa/two-fa-reset-account.component').then((m) => m.TwoFaResetAccountComponent),
  BiometricTerms: () => import('../features/security/biometric-terms.component').then((m) => m.BiometricTermsComponent),
  SummaryAgreement: () =>
    import('../features/order-entry/summary/summary-agreement-modal.component').then(
      (m) => m.SummaryAgreementModalComponent,
    ),
  MaintenanceMessage: () =>
    import('../features/technical-downtime/maintenance-message-modal.component').then(
      (m) => m.MaintenanceMessageModalComponent,
    ),
  OrderEntrySummaryAllocations: () =>
    import('../features/order-entry/summary/order-entry-summary-allocations.component').then(
      (m) => m.OrderEntrySummaryAllocationsComponent,
    ),
  ChangePassword: () => import('../features/security/change-password.component').then((m) => m.ChangePasswordComponent),
  DatePicker: () => import('@app/shared/modal/date-picker/date-picker.component').then((m) => m.DatePickerComponent),
  ContributionHistoryDetails: () =>
    import('../features/plans/contribution-history/contribution-history-details.component').then(
      (m) => m.ContributionHistoryDetailsComponent,
    ),
  // Key and component share no word here: whoever looks for the page behind this name finds it
  // among the transactions, as the details of proceeds.
  AllocationsAndOrderResponseDetails: () =>
    import('../features/transactions/record/proceed-details-modal.component').then(
      (m) => m.ProceedDetailsModalComponent,
    ),
  VestingScheduleDetails: () =>
    import('../features/overview/vesting-schedule-modal.component').then((m) => m.VestingScheduleModalComponent),
  // This is the last of 29 pages listed here. With `Console` and `Test` from the spread below, a
  // development build reaches the 31 that the spec counts. Since the spread comes last, a
  // developer page with the same key would replace the one above it.
  GeneratePlanStatement: () =>
    import('../features/plan-statement/generate-plan-statement.component').then(
      (m) => m.GeneratePlanStatementComponent,
    ),
  ...developmentModalPages,
};
