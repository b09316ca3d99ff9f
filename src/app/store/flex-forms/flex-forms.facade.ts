/*
 * Offers the survey's look as a stream and starts the wizard for a form that is already loaded.
 */
import { inject, Injectable } from '@angular/core';
import { Store } from '@ngxs/store';
import { map } from 'rxjs';
import { FlowInitContext } from '@app/interaction/flow/flow.actions';
import { FLEX_FORMS_FLOW, FlowSetFlexFormsFlowContext } from './flex-forms-flow.state';
import { displayInvertedHeader } from './flex-forms.token';

@Injectable({ providedIn: 'root' })
export class FlexFormsFacade {
  private readonly store = inject(Store);

  readonly viewState$ = this.store.select(displayInvertedHeader).pipe(map((singleColorFlow) => ({ singleColorFlow })));

  initFlexFormsFlow(addOptions = true): void {
    // Started in this order, but the second action doesn't wait for asynchronous work of the
    // first.
    this.store.dispatch([new FlowInitContext(FLEX_FORMS_FLOW), new FlowSetFlexFormsFlowContext({ addOptions })]);
  }
}
