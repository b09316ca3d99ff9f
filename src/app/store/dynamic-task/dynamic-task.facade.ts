import { inject, Injectable } from '@angular/core';
import { Store } from '@ngxs/store';
import { FlowInitContext } from '@app/interaction/flow/flow.actions';
import { FlowSetDynamicTasksFlowContext } from './dynamic-task-flow.actions';
import { DYNAMIC_TASK_FLOW } from './dynamic-task.state';
import { electionOpen } from './dynamic-tasks.selectors';

@Injectable({ providedIn: 'root' })
export class DynamicTaskFacade {
  private readonly store = inject(Store);

  readonly electionOpen$ = this.store.select(electionOpen);

  initDynamicTaskFlow(): void {
    this.store.dispatch([new FlowInitContext(DYNAMIC_TASK_FLOW), new FlowSetDynamicTasksFlowContext()]);
  }
}
