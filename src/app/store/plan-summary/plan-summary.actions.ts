/**
 * Makes PlanSummaryState request the plans; it carries no data.
 */
export class PlanSummaryFetch {
  static readonly type = '[Plan Summary] Fetch';
}
