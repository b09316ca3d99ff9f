/*
 * Shows the closing page of the election wizard, with the server's messages and a text about how
 * long the election stays open. The facade selects both from the confirmation state, and the
 * component passes them on to the shared confirmation step.
 */
import { ChangeDetectionStrategy, Component, inject, Injectable } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { createModelSelector, Store } from '@ngxs/store';
import { TavElectionConfirmationState } from '@app/store/tav-election/tav-election-confirmation.state';
import { TavElectionStep } from '@app/store/tav-election/tav-election-wizard';
import { FormattedPipe } from '@app/shared/page/pipes/formatted.pipe';
import { ConfirmationStepComponent } from '@app/shared/wizard/confirmation-step.component';

/**
 * Builds one object with a property per selector, named by the keys here, which the template
 * reads.
 */
const getViewState = createModelSelector({
  electionOpenUntil: TavElectionConfirmationState.getElectionOpenUntil,
  messages: TavElectionConfirmationState.getMessages,
});

@Injectable({ providedIn: 'root' })
export class TavElectionConfirmationFacade {
  readonly viewState$ = inject(Store).select(getViewState);
}

/** The election is with the server; it can be changed for as long as the text says. */
@Component({
  selector: 'tlm-tav-election-confirmation',
  imports: [ConfirmationStepComponent, FormattedPipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @let view = viewState();
    <tlm-confirmation-step
      title="tavElections.title.TavConfirmation"
      buttonLabel="tavElections.button.Close"
      [text]="view.electionOpenUntil ? 'tavElections.label.TavConfirmationDescriptionSubtitle' : null"
      [textArguments]="[view.electionOpenUntil | formatted]"
      [step]="step"
      [messages]="view.messages"
    />
  `,
})
export class TavElectionConfirmationComponent {
  /**
   * Kept as a field because a template can't reach an imported enum.
   */
  protected readonly step = TavElectionStep.CONFIRMATION;
  /**
   * Without electionOpenUntil the template passes null as text, so no sentence with an empty date
   * appears.
   */
  protected readonly viewState = toSignal(inject(TavElectionConfirmationFacade).viewState$, { requireSync: true });
}
