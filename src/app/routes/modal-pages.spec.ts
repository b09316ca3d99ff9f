import { modalPages } from './modal-pages';

// The names by which every part of the client, and the links of server texts, open these pages.
const names = `TwoFa StaticContactUs SwitchUser InfoList Filters Agreement LookupList TradeGroup CashPayment
  CompanyTransaction ValueEstimation OrderIndividual ReorderList PerformanceRange PensionPlanSwitchStrategy TaxEstimates
  Tutorial Test ContactUs TwoFaResetAccount BiometricTerms SummaryAgreement MaintenanceMessage
  OrderEntrySummaryAllocations ChangePassword Console DatePicker ContributionHistoryDetails
  AllocationsAndOrderResponseDetails VestingScheduleDetails GeneratePlanStatement`.split(/\s+/);

it('every modal page is there under its name', () => {
  expect(Object.keys(modalPages).sort()).toEqual([...names].sort());
  expect(names).toHaveLength(31);
});
