/*
 * Stands between the group step and the store: selectors flow out as streams, and user choices go
 * in as actions. The selection lives in GroupListState alone, so selectGroup and getSelectedGroup
 * meet there and not in a field of this class.
 */
import { inject, Injectable } from '@angular/core';
import { createModelSelector, Store } from '@ngxs/store';
import { FlowExit } from '@app/interaction/flow/flow.actions';
import { FLOW_MAIN_TARGET } from '@app/interaction/flow/flow.facade';
import { LoadingService } from '@app/interaction/loading/loading.service';
import { GroupListState } from '@app/store/order-entry/group-list.state';
import { FlowOrderEntryNext } from '@app/store/order-entry/order-entry-flow.state';
import { OrderEntrySelectGroup } from '@app/store/order-entry/order-entry.actions';
import type { TradeGroup } from '@app/store/order-entry/trade-groups';

/**
 * Each key takes the value of its selector, which gives the step one object to read instead of
 * three separate streams.
 */
const getViewState = createModelSelector({
  groups: GroupListState.getGroups,
  messages: GroupListState.getMessages,
  selectedGroup: GroupListState.getSelectedGroup,
});

@Injectable({ providedIn: 'root' })
export class OrderEntryGroupFacade {
  private readonly store = inject(Store);
  private readonly loadingService = inject(LoadingService);

  readonly viewState$ = this.store.select(getViewState);
  readonly isStepValid$ = this.store.select(GroupListState.isGroupStepValid);

  selectGroup(group: TradeGroup): void {
    this.store.dispatch(new OrderEntrySelectGroup(group));
  }

  getSelectedGroup(): TradeGroup | null {
    // A one-time read without a subscription, for the submit handler, which needs the value now
    // and not its later changes.
    return this.store.selectSnapshot(GroupListState.getSelectedGroup);
  }

  submitStep(): void {
    // Dispatched through the loading service and not directly to the store, with the main target
    // of the flow named as the place the loading belongs to.
    this.loadingService.dispatch(new FlowOrderEntryNext(), { target: FLOW_MAIN_TARGET });
  }

  /** Leaves the order for the bank accounts, with the page that leads to them beneath. */
  accountListStep(): void {
    this.store.dispatch(new FlowExit({ forwardPaths: ['/main/tabs/more', '/main/tabs/more/bank-accounts'] }));
  }
}
