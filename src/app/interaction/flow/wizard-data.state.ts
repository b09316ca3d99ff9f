import { inject } from '@angular/core';
import { Actions, ofActionSuccessful, Store, type NgxsOnInit, type StateContext } from '@ngxs/store';
import { filter } from 'rxjs';
import { FlowExit } from './flow.actions';
import { getCurrentFlow } from './flow.selectors';

/** The data of a wizard go with it: no account number stays in memory for longer than it is needed. */
export abstract class WizardDataState implements NgxsOnInit {
  private readonly store = inject(Store);
  private readonly actions = inject(Actions);

  ngxsOnInit(context: StateContext<object>): void {
    const empty = context.getState();
    this.actions
      .pipe(
        ofActionSuccessful(FlowExit),
        filter(() => !this.store.selectSnapshot(getCurrentFlow)),
      )
      .subscribe(() => context.setState(empty));
  }
}
