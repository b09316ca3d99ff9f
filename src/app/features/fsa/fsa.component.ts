import { ChangeDetectionStrategy, Component, inject, Injectable } from '@angular/core';
import { Store } from '@ngxs/store';
import { FlowComponent } from '@app/shared/wizard/flow.component';
import { FlowInitContext } from '@app/store/flow/flow.actions';
import { FlowSetFsaFlowContext } from '@app/store/fsa/fsa-flow.actions';
import { FSA_FLOW } from '@app/store/fsa/fsa-flow.state';

@Injectable({ providedIn: 'root' })
export class FsaFacade {
  private readonly store = inject(Store);

  initFsaFlow(addOptions = true): void {
    this.store.dispatch([new FlowInitContext(FSA_FLOW), new FlowSetFsaFlowContext({ addOptions })]);
  }
}

/** The frame in which the steps of the German tax allowance are shown. */
@Component({
  selector: 'tlm-fsa',
  imports: [FlowComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: '<tlm-flow />',
})
export class FsaComponent {
  constructor() {
    inject(FsaFacade).initFsaFlow();
  }
}
