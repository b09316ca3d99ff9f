import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { ModalPageComponent } from '@app/shared/modal/modal-page.component';
import { DynamicFormComponent } from '@app/shared/server-form/dynamic-form.component';
import { OrderSummaryFacade } from './order-summary.facade';

/** What the participant agrees to with the order. */
@Component({
  selector: 'tlm-summary-agreement-modal',
  imports: [DynamicFormComponent, ModalPageComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <tlm-modal-page title="orderEntry.title.Agreement">
      @let view = viewState();
      <tlm-dynamic-form [form]="view.agreement" />
    </tlm-modal-page>
  `,
})
export class SummaryAgreementModalComponent {
  protected readonly viewState = toSignal(inject(OrderSummaryFacade).viewState$, { requireSync: true });
}
