/*
 * Shows the wizard step that lists the instruments of the election, one widget for each, followed
 * by a footnote about the financial institution if there is one. The facade selects the view from
 * the instruments state, and the component reads it as a signal. The step takes no input of its
 * own and dispatches nothing.
 */
import { ChangeDetectionStrategy, Component, inject, Injectable } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { TranslatePipe } from '@ngx-translate/core';
import { createModelSelector, Store } from '@ngxs/store';
import { TavElectionInstrumentsState as State } from '@app/store/tav-election/tav-election-instruments.state';
import { TavElectionStep } from '@app/store/tav-election/tav-election-wizard';
import { BannerContainerComponent } from '@app/shared/forms/validation/banner-container.component';
import { FootnoteComponent } from '@app/shared/page/cards/footnote.component';
import { StaticBannersComponent } from '@app/shared/page/messages/static-banners.component';
import { FlowStepComponent } from '@app/shared/wizard/flow-step.component';
import { ElectionInstrumentWidgetComponent } from './election-instrument-widget.component';

/**
 * The result is one object with these four keys. The plan name stands beside the instruments and
 * not in them, so the template repeats it for each widget.
 */
const getViewState = createModelSelector({
  instruments: State.getInstruments,
  planName: State.getPlanName,
  financialInstitution: State.getFinancialInstitution,
  messages: State.getMessages,
});

@Injectable({ providedIn: 'root' })
export class TavElectionInstrumentFacade {
  /**
   * The property initialiser runs while the service is being created, which is what allows inject
   * here.
   */
  readonly viewState$ = inject(Store).select(getViewState);
}

/** The shares whose tax the election settles. */
@Component({
  selector: 'tlm-tav-election-instrument-list',
  imports: [
    BannerContainerComponent,
    ElectionInstrumentWidgetComponent,
    FlowStepComponent,
    FootnoteComponent,
    StaticBannersComponent,
    TranslatePipe,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @let view = viewState();
    <tlm-flow-step [name]="step" [headerTemplate]="header" [bodyTemplate]="body" />
    <ng-template #header>
      <h1 class="T2">{{ 'tavElections.title.Instruments' | translate }}</h1>
    </ng-template>
    <ng-template #body>
      <tlm-banner-container />
      <tlm-static-banners [messages]="view.messages" />
      @for (instrument of view.instruments; track $index) {
        <tlm-election-instrument-widget [instrument]="instrument" [planName]="view.planName" />
      }
      @if (view.financialInstitution; as institution) {
        <tlm-footnote [information]="institution.legalName" [bodyMessage]="institution.footnote ?? ''" />
      }
    </ng-template>
  `,
})
export class TavElectionInstrumentListComponent {
  /**
   * Names this page to the shared flow step.
   */
  protected readonly step = TavElectionStep.INSTRUMENT;
  /**
   * Widgets are tracked by their index, so after a change of the list the widget at position 0
   * stays and receives the new first instrument. An institution without a footnote passes an empty
   * string as body message.
   */
  protected readonly viewState = toSignal(inject(TavElectionInstrumentFacade).viewState$, { requireSync: true });
}
