/*
 * Shows the closing step of a cancellation, with the messages held in the store. The facade
 * selects them and wraps them in a view state object, the component turns that stream into a
 * signal, and the template passes the messages on to the shared confirmation step.
 */
import { ChangeDetectionStrategy, Component, inject, Injectable } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { Store } from '@ngxs/store';
import { map } from 'rxjs';
import { OcConfirmationState } from '@app/store/order-cancellation/oc-confirmation.state';
import { OrderCancellationStep } from '@app/store/order-cancellation/order-cancellation-wizard';
import { ConfirmationStepComponent } from '@app/shared/wizard/confirmation-step.component';

@Injectable({ providedIn: 'root' })
export class OrderCancellationConfirmationFacade {
  readonly viewState$ = inject(Store)
    .select(OcConfirmationState.getMessages)
    .pipe(map((messages) => ({ messages })));
}

/** The server has taken the cancellation. */
@Component({
  selector: 'tlm-order-cancellation-confirmation',
  imports: [ConfirmationStepComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <tlm-confirmation-step
      title="transactions.title.CancellationConfirmationHeader"
      text="transactions.text.ConfirmationSubtitleDescription"
      buttonLabel="transactions.button.Close"
      [step]="step"
      [messages]="viewState().messages"
    />
  `,
})
export class OrderCancellationConfirmationComponent {
  protected readonly step = OrderCancellationStep.CONFIRMATION;
  /**
   * Because of requireSync, toSignal throws if the stream has no value at once; in return the
   * template can read the messages without an undefined check on the view state.
   */
  protected readonly viewState = toSignal(inject(OrderCancellationConfirmationFacade).viewState$, {
    requireSync: true,
  });
}
