import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import type { DynamicForm } from '@app/interaction/server-form';
import { ModalPageComponent } from '@app/shared/modal/modal-page.component';
import { DynamicFormComponent } from '@app/shared/server-form/dynamic-form.component';

/** How the participant pays for an order. */
@Component({
  selector: 'tlm-cash-payment-modal',
  imports: [DynamicFormComponent, ModalPageComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <tlm-modal-page title="orderEntry.label.CompleteYourOrder">
      <tlm-dynamic-form [form]="transactionPaymentForm()" [options]="options" />
    </tlm-modal-page>
  `,
})
export class CashPaymentModalComponent {
  readonly transactionPaymentForm = input<DynamicForm | null>();

  /** The text of the form decides which of its fields belong into it. */
  protected readonly options = { includeUnusedFormFields: false };
}
