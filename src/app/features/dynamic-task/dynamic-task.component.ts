import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { DynamicTaskFacade } from '@app/store/dynamic-task/dynamic-task.facade';
import { FlowComponent } from '@app/shared/wizard/flow.component';

/** Holds the pages of a task that the server leads through. */
@Component({
  selector: 'tlm-dynamic-task',
  imports: [FlowComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: '<tlm-flow [class.single-color]="!electionOpen()" />',
})
export class DynamicTaskComponent {
  private readonly facade = inject(DynamicTaskFacade);

  /** A task without anything to choose is a page to read. */
  protected readonly electionOpen = toSignal(this.facade.electionOpen$, { requireSync: true });

  constructor() {
    this.facade.initDynamicTaskFlow();
  }
}
