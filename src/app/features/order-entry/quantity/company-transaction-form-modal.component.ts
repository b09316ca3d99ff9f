/*
 * Shows a dynamic form inside a modal page. The order quantity page opens it as a sheet and hands
 * the form over under the key companyTransactionForm, so the input has to keep that name for the
 * form to arrive.
 */
import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import type { DynamicForm } from '@app/interaction/server-form';
import { ModalPageComponent } from '@app/shared/modal/modal-page.component';
import { DynamicFormComponent } from '@app/shared/server-form/dynamic-form.component';

/** What the company wants to be read before the order goes on. */
@Component({
  selector: 'app-company-transaction-form-modal',
  imports: [DynamicFormComponent, ModalPageComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <tlm-modal-page title="orderEntry.title.ImportantPleaseRead">
      <tlm-dynamic-form [form]="companyTransactionForm()" />
    </tlm-modal-page>
  `,
})
export class CompanyTransactionFormModalComponent {
  readonly companyTransactionForm = input<DynamicForm | null>();
}
