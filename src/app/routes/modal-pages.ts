import type { Type } from '@angular/core';
import { developmentModalPages } from './development-pages';
import { modalNotAvailable } from './not-available';

/** The toolkit puts the page element into a member called `modal`, over whatever the component keeps there. */
type ModalPage = Type<{ modal?: never; constructor: unknown }>;

/** Every page that slides over another, by the name under which it is opened; each is loaded on first use. */
export const modalPages: Readonly<Record<string, () => Promise<ModalPage>>> = {
  TwoFa: () => import('../features/two-fa/two-fa-modal.component').then((m) => m.TwoFaModalComponent),
  StaticContactUs: () =>
    import('../features/auth/static-contact-us/static-contact-us.component').then((m) => m.StaticContactUsComponent),
  SwitchUser: () => import('../features/auth/switch-user/switch-user.component').then((m) => m.SwitchUserComponent),
  InfoList: () => import('@app/shared/modal/info-list/info-list.component').then((m) => m.InfoListComponent),
  Filters: () => import('@app/shared/modal/filters/filters-modal.component').then((m) => m.FiltersModalComponent),
  Agreement: modalNotAvailable,
  LookupList: () => import('@app/shared/modal/lookup-list/lookup-list.component').then((m) => m.LookupListComponent),
  TradeGroup: () =>
    import('../features/order-entry/group/trade-group-modal.component').then((m) => m.TradeGroupModalComponent),
  CashPayment: modalNotAvailable,
  CompanyTransaction: modalNotAvailable,
  ValueEstimation: modalNotAvailable,
  OrderIndividual: modalNotAvailable,
  ReorderList: () =>
    import('@app/shared/modal/reorder-list/reorder-list-modal.component').then((m) => m.ReorderListModalComponent),
  PerformanceRange: modalNotAvailable,
  PensionPlanSwitchStrategy: modalNotAvailable,
  TaxEstimates: () => import('../features/tav-election/tax-estimates.component').then((m) => m.TaxEstimatesComponent),
  Tutorial: () => import('../features/tutorial/tutorial.component').then((m) => m.TutorialComponent),
  ContactUs: () => import('../features/contact-us/contact-us.component').then((m) => m.ContactUsComponent),
  TwoFaResetAccount: () =>
    import('../features/two-fa/two-fa-reset-account.component').then((m) => m.TwoFaResetAccountComponent),
  BiometricTerms: () => import('../features/security/biometric-terms.component').then((m) => m.BiometricTermsComponent),
  SummaryAgreement: modalNotAvailable,
  MaintenanceMessage: () =>
    import('../features/technical-downtime/maintenance-message-modal.component').then(
      (m) => m.MaintenanceMessageModalComponent,
    ),
  OrderEntrySummaryAllocations: modalNotAvailable,
  ChangePassword: () => import('../features/security/change-password.component').then((m) => m.ChangePasswordComponent),
  DatePicker: () => import('@app/shared/modal/date-picker/date-picker.component').then((m) => m.DatePickerComponent),
  ContributionHistoryDetails: modalNotAvailable,
  AllocationsAndOrderResponseDetails: modalNotAvailable,
  VestingScheduleDetails: () =>
    import('../features/overview/vesting-schedule-modal.component').then((m) => m.VestingScheduleModalComponent),
  GeneratePlanStatement: modalNotAvailable,
  ...developmentModalPages,
};
