import { ChangeDetectionStrategy, Component, inject, Injectable } from '@angular/core';
import { Store } from '@ngxs/store';
import { FlowComponent } from '@app/shared/wizard/flow.component';
import { FlowInitContext } from '@app/store/flow/flow.actions';
import { FlowSetTavElectionFlowContext } from '@app/store/tav-election/tav-election-flow.actions';
import { TAV_ELECTION_FLOW } from '@app/store/tav-election/tav-election-flow.state';

@Injectable({ providedIn: 'root' })
export class TavElectionFacade {
  private readonly store = inject(Store);

  initTavElectionFlow(addOptions = true): void {
    this.store.dispatch([new FlowInitContext(TAV_ELECTION_FLOW), new FlowSetTavElectionFlowContext({ addOptions })]);
  }
}

/** The frame in which the steps of an election are shown. */
@Component({
  selector: 'tlm-tav-election',
  imports: [FlowComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: '<tlm-flow />',
})
export class TavElectionComponent {
  constructor() {
    inject(TavElectionFacade).initTavElectionFlow();
  }
}
