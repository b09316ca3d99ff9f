import { inject, Injectable } from '@angular/core';
import { Action, Selector, State, Store, type StateContext } from '@ngxs/store';
import type { Observable } from 'rxjs';
import type { ServerMessage } from '@app/base/types';
import { loadInto } from '@app/server/errors/load-into';
import { WebApiService } from '@app/server/web-api/web-api.service';
import type { OrderEntryGroupsRequest } from './order-entry-requests';
import { OrderEntryEndpoint } from './order-entry-wizard';
import { OrderEntryRequestOrderEntryGroups, OrderEntrySelectGroup } from './order-entry.actions';
import { offersChoice } from './order-messages';
import type { OrderEntryGroupsResponse } from './order-entry.types';
import { toTradeGroups, type OrderEntryGroupList, type TradeGroup } from './trade-groups';
import { TransactionListState } from './transaction-list.state';

export interface GroupListStateModel {
  groups: OrderEntryGroupList | null;
  selectedGroup: TradeGroup | null;
}

type GroupListContext = StateContext<GroupListStateModel>;

/** The holdings that an order can be taken from, and the chosen one. */
@State<GroupListStateModel>({
  name: 'groupList',
  defaults: { groups: null, selectedGroup: null },
})
@Injectable()
export class GroupListState {
  private readonly store = inject(Store);
  private readonly webApi = inject(WebApiService);

  @Selector()
  static getGroups({ groups }: GroupListStateModel): TradeGroup[] {
    return groups?.entries ?? [];
  }

  @Selector()
  static getMessages({ groups }: GroupListStateModel): readonly ServerMessage[] | null {
    return groups?.messages?.entries ?? null;
  }

  @Selector()
  static getSelectedGroup({ selectedGroup }: GroupListStateModel): TradeGroup | null {
    return selectedGroup;
  }

  @Selector()
  static isGroupStepValid({ groups, selectedGroup }: GroupListStateModel): boolean {
    return !!groups?.transactionAllowed && !!selectedGroup;
  }

  /** Even an empty record of messages on the group keeps the step on screen. */
  @Selector()
  static canSkipGroupSelection({ groups, selectedGroup }: GroupListStateModel): boolean {
    return (
      !!groups?.transactionAllowed &&
      !!selectedGroup &&
      !selectedGroup.missingCashAccount &&
      !selectedGroup.missingDepotAccount &&
      selectedGroup.messages == null &&
      !groups.messages?.entries?.length
    );
  }

  @Action(OrderEntryRequestOrderEntryGroups)
  requestGroups(context: GroupListContext): Observable<unknown> {
    const transaction = this.store.selectSnapshot(TransactionListState.getSelectedTransaction);
    const request: OrderEntryGroupsRequest = { transactionType: transaction?.transactionType };
    return this.webApi
      .post<OrderEntryGroupsResponse>(OrderEntryEndpoint.CONTROLLER, OrderEntryEndpoint.GROUPS, request)
      .pipe(loadInto(this, context, toGroupChoice, { expects: offersChoice }));
  }

  @Action(OrderEntrySelectGroup)
  selectGroup(context: GroupListContext, { group }: OrderEntrySelectGroup): void {
    context.patchState({ selectedGroup: group });
  }
}

function toGroupChoice(answer: OrderEntryGroupsResponse): Pick<GroupListStateModel, 'groups' | 'selectedGroup'> {
  const groups = toTradeGroups(answer);
  const [first, ...others] = groups.entries;
  return { groups, selectedGroup: !others.length && first?.transactionAllowed ? first : null };
}
