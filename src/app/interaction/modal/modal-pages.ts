import { InjectionToken, type Type } from '@angular/core';

/** The pages that slide over others. Whoever opens one, and a link in a text of the server, calls it by this name. */
export type ModalPageName =
  | 'Agreement'
  | 'AllocationsAndOrderResponseDetails'
  | 'BiometricTerms'
  | 'CashPayment'
  | 'ChangePassword'
  | 'CompanyTransaction'
  | 'ContactUs'
  | 'ContributionHistoryDetails'
  | 'DatePicker'
  | 'Filters'
  | 'GeneratePlanStatement'
  | 'InfoList'
  | 'LookupList'
  | 'MaintenanceMessage'
  | 'OrderEntrySummaryAllocations'
  | 'OrderIndividual'
  | 'PensionPlanSwitchStrategy'
  | 'PerformanceRange'
  | 'ReorderList'
  | 'StaticContactUs'
  | 'SummaryAgreement'
  | 'SwitchUser'
  | 'TaxEstimates'
  | 'TradeGroup'
  | 'Tutorial'
  | 'TwoFa'
  | 'TwoFaResetAccount'
  | 'ValueEstimation'
  | 'VestingScheduleDetails'
  | DeveloperPageName;

/** No build for participants has these. */
export type DeveloperPageName = 'Console' | 'Test';

/** The toolkit puts the page element into a member called `modal`, over whatever the component keeps there. */
type ModalPage = Type<{ modal?: never; constructor: unknown }>;

/** Loads the page when it is first opened. */
type ModalPageRef = () => Promise<ModalPage>;

export type ModalPageRefs = Readonly<
  Record<Exclude<ModalPageName, DeveloperPageName>, ModalPageRef> & Partial<Record<DeveloperPageName, ModalPageRef>>
>;

export const MODAL_PAGE_REFS = new InjectionToken<ModalPageRefs>('Modal page refs');
