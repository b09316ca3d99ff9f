import { inject, Injectable } from '@angular/core';
import { Action, Selector, State, type StateContext } from '@ngxs/store';
import { map, switchMap, type Observable } from 'rxjs';
import type { ServerMessage } from '@app/base/types';
import { loadInto } from '@app/server/errors/load-into';
import { WebApiService } from '@app/server/web-api/web-api.service';
import { withFields, type DynamicForm, type DynamicFormField } from '@app/interaction/server-form';
import { OrderCancellationEndpoint } from './order-cancellation-wizard';

/** Tells the server which order is meant; the calls that follow name none. */
export class OrderCancellationRequestOrderCancellationDetails {
  static readonly type = '[Order Cancellation] Request Order Cancellation Details';
  constructor(public readonly id: string) {}
}

export class OrderCancellationRequestOrderCancellationAgreement {
  static readonly type = '[Order Cancellation] Request Order Cancellation Agreement';
}

export interface OcAgreementStateModel {
  agreementForm: DynamicForm | null;
  messages: readonly ServerMessage[] | null;
}

type OcAgreementContext = StateContext<OcAgreementStateModel>;

const { CONTROLLER, DETAILS, AGREEMENT, ACCEPT_FORM_CONDITIONS } = OrderCancellationEndpoint;

/** What the participant has to accept before an order is cancelled. */
@State<OcAgreementStateModel>({
  name: 'ocAgreement',
  defaults: { agreementForm: null, messages: null },
})
@Injectable()
export class OcAgreementState {
  private readonly webApi = inject(WebApiService);

  @Selector()
  static getAgreementForm(state: OcAgreementStateModel): DynamicForm | null {
    return state.agreementForm;
  }

  @Selector()
  static getMessages(state: OcAgreementStateModel): readonly ServerMessage[] | null {
    return state.messages;
  }

  @Action(OrderCancellationRequestOrderCancellationDetails)
  requestOrderCancellationDetails(
    context: OcAgreementContext,
    { id }: OrderCancellationRequestOrderCancellationDetails,
  ): Observable<unknown> {
    return this.webApi.post(CONTROLLER, DETAILS, { id }).pipe(
      loadInto(this, context, () => ({}), { request: DETAILS, expects: false }),
      switchMap(() => context.dispatch(new OrderCancellationRequestOrderCancellationAgreement())),
    );
  }

  @Action(OrderCancellationRequestOrderCancellationAgreement)
  requestOrderCancellationAgreement(context: OcAgreementContext): Observable<unknown> {
    return this.webApi.get<DynamicForm | null>(CONTROLLER, AGREEMENT).pipe(
      // Nobody can accept an agreement that says nothing.
      map((form) => (Object.values(form?.sections ?? {}).some(Boolean) ? form : null)),
      loadInto(this, context, (form) => ({
        agreementForm: form && withFields(form, (fields) => fields.map(nameAcceptance)),
        messages: form?.messages?.entries ?? null,
      })),
    );
  }
}

/** Without a text of its own the box would show the server's code. */
function nameAcceptance(field: DynamicFormField): DynamicFormField {
  if (field.name !== ACCEPT_FORM_CONDITIONS || !field.members) {
    return field;
  }
  const members = Object.entries(field.members).map(([code, text]) => [
    code,
    text || 'onboarding.button.AgreementAccept',
  ]);
  return { ...field, members: Object.fromEntries(members) };
}
