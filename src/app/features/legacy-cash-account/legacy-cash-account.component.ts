/*
 * Renders the shared flow component and, on creation, starts the flow facade with this flow's key
 * and context action.
 */
import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { FlowFacade } from '@app/interaction/flow/flow.facade';
import {
  FlowSetLegacyCashAccountFlowContext,
  LEGACY_CASH_ACCOUNT_FLOW,
} from '@app/store/legacy-cash-account/legacy-cash-account-flow.state';
import { FlowComponent } from '@app/shared/wizard/flow.component';

/** The frame in which the steps of a cash account's entry are shown. */
@Component({
  selector: 'tlm-legacy-cash-account',
  imports: [FlowComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: '<tlm-flow />',
})
export class LegacyCashAccountComponent {
  constructor() {
    // Runs in the constructor, where inject has its injection context, and so before the template
    // is first rendered.
    inject(FlowFacade).start(LEGACY_CASH_ACCOUNT_FLOW, FlowSetLegacyCashAccountFlowContext);
  }
}
