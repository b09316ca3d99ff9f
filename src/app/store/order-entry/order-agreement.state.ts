/*
 * Loads the agreement form of an order and keeps it in the store, where it is null until one has
 * come. The request action fetches the form, toAgreement clears away what is not to be shown, and
 * the selector gives out what is left.
 */
import { inject, Injectable } from '@angular/core';
import { Action, Selector, State, type StateContext } from '@ngxs/store';
import type { Observable } from 'rxjs';
import { loadInto } from '@app/server/errors/load-into';
import { WebApiService } from '@app/server/web-api/web-api.service';
import { withFields, type DynamicForm } from '@app/interaction/server-form';
import { OrderEntryEndpoint } from './order-entry-wizard';
import { OrderEntryRequestOrderEntryAgreement } from './order-entry.actions';

/** The summary page has a box of its own in the place of this field. */
const ACCEPTANCE_FIELD = 'ACCEPT_FORM_CONDITIONS';

export interface OrderAgreementStateModel {
  agreement: DynamicForm | null;
}

/** What the participant agrees to with an order. */
@State<OrderAgreementStateModel>({
  name: 'orderAgreement',
  defaults: { agreement: null },
})
@Injectable()
export class OrderAgreementState {
  private readonly webApi = inject(WebApiService);

  @Selector()
  static getOrderEntryAgreement({ agreement }: OrderAgreementStateModel): DynamicForm | null {
    return agreement;
  }

  @Action(OrderEntryRequestOrderEntryAgreement)
  requestAgreement(context: StateContext<OrderAgreementStateModel>): Observable<unknown> {
    return this.webApi
      .get<DynamicForm | null>(OrderEntryEndpoint.CONTROLLER, OrderEntryEndpoint.AGREEMENT)
      .pipe(loadInto(this, context, (form) => ({ agreement: toAgreement(form) }), { expects: false }));
  }
}

/** An order without an agreement is answered with nothing. */
function toAgreement(form: DynamicForm | null): DynamicForm | null {
  // An answer such as { $type: 'x' } holds nothing but its type tag and counts as no agreement,
  // just like null; one more member is enough to keep the form.
  if (!form || !Object.keys(form).some((member) => member !== '$type')) {
    return null;
  }
  // Left in, the question of acceptance would appear twice on the summary page.
  return withFields(form, (fields) => fields.filter(({ name }) => name !== ACCEPTANCE_FIELD));
}
