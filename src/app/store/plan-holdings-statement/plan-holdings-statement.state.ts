import { Injectable } from '@angular/core';
import { ResetForm } from '@ngxs/form-plugin';
import { Action, Selector, State, type StateContext } from '@ngxs/store';
import type { Observable } from 'rxjs';
import { AddDays } from '@app/base/formatting';
import { toQueryString } from '@app/base/helpers';
import { DocumentViewerOpenDocument } from '@app/interaction/document-viewer/document-viewer.actions';
import type { FormSlot } from '@app/interaction/form/form-slot';
import {
  PhsResetPlanHoldingsStatementForm,
  PhsSubmitPlanHoldingsStatementForm,
} from './plan-holdings-statement.actions';
import { latestEndDate, statementPeriod, toStatementDate, type PlanHoldingsStatementForm } from './statement-period';

export const PLAN_STATEMENT_FORM_PATH = 'planHoldingsStatement.form';
export const PLAN_STATEMENT_DOCUMENT_PATH = 'services/statements/current';

export interface PlanHoldingsStatementStateModel {
  form: FormSlot<PlanHoldingsStatementForm> | null;
  minStartDate: Date;
  maxStartDate: Date;
}

type PlanHoldingsStatementContext = StateContext<PlanHoldingsStatementStateModel>;

const emptyForm: PlanHoldingsStatementForm = { planStatementOption: '', startDate: null, endDate: null };
const yesterday = AddDays(new Date(), -1);
const yearsBack = 10;

/** The statement of what the participant held in a period, as a document. */
@State<PlanHoldingsStatementStateModel>({
  name: 'planHoldingsStatement',
  defaults: {
    form: null,
    minStartDate: new Date(yesterday.getFullYear() - yearsBack, 0, 1),
    maxStartDate: yesterday,
  },
})
@Injectable()
export class PlanHoldingsStatementState {
  @Selector()
  static getMinStartDate({ minStartDate }: PlanHoldingsStatementStateModel): Date {
    return minStartDate;
  }

  @Selector()
  static getMaxStartDate({ maxStartDate }: PlanHoldingsStatementStateModel): Date {
    return maxStartDate;
  }

  @Selector()
  static getMinEndDate({ form }: PlanHoldingsStatementStateModel): Date | null {
    return form?.model?.startDate ?? null;
  }

  @Selector()
  static getMaxEndDate({ form, maxStartDate }: PlanHoldingsStatementStateModel): Date | null {
    return latestEndDate(form?.model?.startDate, maxStartDate);
  }

  /** Completes once the document has been opened, or the participant would rather not leave the app for it. */
  @Action(PhsSubmitPlanHoldingsStatementForm)
  submitPlanHoldingStatementForm(context: PlanHoldingsStatementContext): Observable<unknown> {
    const { from, to } = statementPeriod({ ...emptyForm, ...context.getState().form?.model }, new Date());
    const query = toQueryString({ fromDate: toStatementDate(from), toDate: toStatementDate(to) });
    return context.dispatch(new DocumentViewerOpenDocument(PLAN_STATEMENT_DOCUMENT_PATH + query));
  }

  @Action(PhsResetPlanHoldingsStatementForm)
  resetPlanHoldingsStatementForm(context: PlanHoldingsStatementContext): void {
    context.dispatch(new ResetForm({ path: PLAN_STATEMENT_FORM_PATH, value: emptyForm }));
  }
}
